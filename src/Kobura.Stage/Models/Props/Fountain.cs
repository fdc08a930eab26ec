/*
 * Draws a round fountain with two basins, eight falling jets, seats on the rim and solids for the
 * lower basin. The water consists of still discs and short rods, so nothing here moves.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Fountain
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/fountain")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Paint(Palette.Stone)
            .Lathe(
                Vector3.Zero,
                [new(2.3f, 0f), new(2.3f, 0.1f), new(2.1f, 0.14f), new(2.1f, 0.36f), new(2.2f, 0.38f), new(2.2f, 0.45f), new(1.75f, 0.45f), new(1.75f, 0.1f)],
                24);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.33f, 0f), Vector3.UnitY, 1.78f, 24);
        m.Paint(Palette.Cream)
            .Lathe(Vector3.Zero,
            [
                new(0.3f, 0.1f), new(0.16f, 0.5f), new(0.16f, 1f), new(0.85f, 1.25f), new(0.9f, 1.34f), new(0.8f, 1.34f), new(0.2f, 1.22f), new(0.12f, 1.7f),
                new(0.4f, 1.82f), new(0.36f, 1.88f), new(0f, 1.84f),
            ], 16);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 1.3f, 0f), Vector3.UnitY, 0.8f, 16);

        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            var at = new Vector3(cos * 0.86f, 1.33f, sin * 0.86f);
            for (int k = 0; k < 4; k++)
            {
                // The jet moves outwards evenly and falls with the square of t, as thrown water
                // does. At t = 1 it has dropped from 1.33 to 0.33, exactly the surface of the
                // lower basin, at a radius of 1.26.
                float t = (k + 1) / 4f;
                var next = new Vector3(cos * (0.86f + (0.4f * t)), 1.33f - (t * t), sin * (0.86f + (0.4f * t)));
                m.Rod(Color.FromHex("#E6F7FC"), at, next, 0.035f, 5);
                at = next;
            }
        }

        for (int i = 0; i < 8; i++)
        {
            float yaw = i * 45f;
            // Turns the place and the sitter by the same yaw, so that the eight seats go round the
            // rim, which is 0.45 high.
            m.Seat(Vector3.Transform(new Vector3(0f, 0.46f, 2f), Angles.ToRotation(0f, yaw, 0f)), yaw);
        }

        // Four boxes are enough for eight sides, since a box covers two opposite ones. Together
        // they come close to the round basin.
        for (int i = 0; i < 4; i++)
        {
            m.Solids.Add(new Solid(new Vector3(0f, 0.23f, 0f), new Vector3(4.2f, 0.46f, 1.7f), Angles.ToRotation(0f, i * 45f, 0f)));
        }
    }
}
