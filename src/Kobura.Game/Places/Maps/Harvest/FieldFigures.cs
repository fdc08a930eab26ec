/*
 * Sets up the figures that stand and run on the field of the paint range. Draw adds the still
 * ones, with hay bales and rails, to the model of an area, while AddRunners makes scene objects,
 * since those have to move and spin. FirstRailZ and the 8.5 metre step tie the two together: the
 * runners move along the rails that Draw lays.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class FieldFigures
{
    private const float FirstRailZ = 13f;

    private static readonly Prop[] Runners = [.. Enumerable.Range(0, 4).Select(static i => new Prop(m =>
    {
        // These figures move. Their usual solids block paths, so the walkable ground would have to be determined again and again.
        var figure = PaintTargets.Draw(i);
        figure.Solids.Clear();
        m.Put(figure, Vector3.Zero, 180f);
    }))];

    public static void Draw(Model m)
    {
        for (int i = 0; i < 18; i++)
        {
            int row = i / 6;
            // The middle row is shifted by 2.6 metres, so its figures show between those in front.
            // For i = 8, row 1 and column 2 give x = -1.2 and z = 18.5.
            m.Put(PaintTargets.Draw(i), new Vector3(-17f + (i % 6 * 6.6f) + (row % 2 * 2.6f), 0f, 10f + (row * 8.5f)), 180f);
        }

        for (int i = 0; i < 8; i++)
        {
            m.Put(Harvest.HayBale, new Vector3(-20f + (i * 5.6f), 0f, 16.4f + (i % 3 * 8.5f)), i * 31f);
        }

        for (int i = 0; i < 3; i++)
        {
            m.Post(Palette.WoodDark, 0f, 0f, FirstRailZ + (i * 8.5f), 37f, 0.08f, 0.16f);
        }
    }

    public static void AddRunners(Scene scene)
    {
        for (int i = 0; i < 6; i++)
        {
            // Two runners share a rail, one from each end. Stopping at 46 percent, at x = -1.44
            // and 1.44, keeps them from meeting.
            var (start, end) = (new Vector3(-18f, 0f, FirstRailZ + (i / 2 * 8.5f)), new Vector3(18f, 0f, FirstRailZ + (i / 2 * 8.5f)));
            (start, end) = i % 2 == 0 ? (start, Vector3.Lerp(start, end, 0.46f)) : (end, Vector3.Lerp(end, start, 0.46f));
            var runner = scene.Add("Runner", start);
            var figure = runner.AddChild("Figure");
            Runners[i % Runners.Length].Build(figure);
            runner.Name = "RUNNER";
            runner.Add<RigidBody>(static b => b.IsKinematic = true);
            runner.Add<BoxCollider>(static c => (c.Center, c.Size, c.BlocksPaths) = (new Vector3(0f, 1.05f, 0f), new Vector3(1f, 1.2f, 0.14f), false));
            runner.Add<SpinsWhenHit>(s => s.Figure = figure.Transform);
            float speed = 2f + (i * 0.6f);
            runner.Add<Shuttles>(s => (s.Line, s.OutMetresPerSecond, s.ReturnMetresPerSecond, s.RestSeconds) = ([start, end], speed, speed, 0.5f));
        }
    }
}
