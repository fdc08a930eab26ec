/*
 * Registers two templates of the spring target, one plain and one with six balloons, and builds
 * them from three shared props. Build adds the SpringTarget first, since the hit zones and
 * balloons made after it are tied to it. Zones on the board tilt with it; the knob and the
 * balloons hang on the object itself and do not.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

internal static class SpringTargets
{
    /// <summary>
    /// From the outermost ring to the innermost. Disc and Build both use the index to set later
    /// rings farther forward, so the order matters.
    /// </summary>
    private static readonly (float Radius, int Points, Color Color)[] Rings = [(0.5f, 2, Palette.White), (0.33f, 5, Palette.Coral), (0.14f, 10, Color.FromHex("#FFC83D"))];

    private static readonly Prop Foot = new(static m =>
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 0.7f, 0.1f, 0.5f, 0.03f);
        // Eight short rods, thick and thin in turn, look like a coil. They reach from 0.1 to 0.55,
        // just where Build puts the board.
        for (int i = 0; i < 8; i++)
        {
            m.Paint(Palette.Metal).Rod(new Vector3(0f, 0.1f + (i * 0.06f), 0f), new Vector3(0f, 0.13f + (i * 0.06f), 0f), i % 2 == 0 ? 0.06f : 0.045f, 14);
        }
    });

    private static readonly Prop Disc = new(static m =>
    {
        m.Rod(Palette.Wood, new(0f, 0f, -0.03f), new(0f, 0.6f, -0.03f), 0.03f, 10);
        for (int i = 0; i < Rings.Length; i++)
        {
            // Each disc is 0.015 thicker than the one before, so the smaller ring shows in front
            // of the larger.
            m.Paint(Rings[i].Color).Rod(new(0f, 0.85f, -0.03f), new(0f, 0.85f, 0.02f + (i * 0.015f)), Rings[i].Radius, 36);
        }
    });

    private static readonly Prop Knob = new(static m =>
    {
        m.Paint(Palette.RoofBlue).Block(new(-0.14f, 0f, -0.1f), new(0.14f, 0.28f, 0.06f), 0.03f);
        Lettering.Write(m, "0", new Vector3(0f, 0.05f, 0.07f), 0.18f, Palette.White);
    });

    [CatalogueFamily("spring-targets")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddTemplate("range/SPRING_TARGET", static it => Build(it, balloons: 0));
        catalogue.AddTemplate("range/SPRING_TARGET_TIMED", static it => Build(it, balloons: 6));
    }

    private static void Build(SceneObject it, int balloons)
    {
        // Kinematic, because SpringTarget moves the object itself and hits must not push it over.
        it.Add<RigidBody>(static b => b.IsKinematic = true);
        Foot.Build(it.AddChild("Foot"));
        var board = it.AddChild("Board", new Vector3(0f, 0.55f, 0f));
        Disc.Build(board.AddChild("Disc"));
        var target = it.Add<SpringTarget>(t =>
        {
            t.TiltingBoard = board.Transform;
            t.Text = it.AddChild("Text", new Vector3(0f, 2.6f, 0f)).Add<TextLabel>(static l => l.LetterMetres = 0.17f);
        });
        for (int i = 0; i < Rings.Length; i++)
        {
            var (radius, points, _) = Rings[i];
            // Boxes stand in for round rings, a little narrower than the ring: radius 0.5 gives a
            // side of 0.9. Their fronts lie at 0.035, 0.055 and 0.075, so a shot at the middle
            // meets the zone of 10 points before those of 5 and 2.
            Zone(board, new Vector3(0f, 0.85f, 0.01f + (i * 0.02f)), new Vector3(radius * 1.8f, radius * 1.8f, 0.05f), points);
        }

        Knob.Build(it.AddChild("Knob", new Vector3(0.62f, 0f, 0.1f)));
        // Zero points make this zone the one that starts the target afresh in SpringTarget.BeHit.
        Zone(it, new Vector3(0.62f, 0.14f, 0.1f), new Vector3(0.28f, 0.28f, 0.2f), 0);
        for (int i = 0; i < balloons; i++)
        {
            // Half a step of offset keeps the top free: six balloons stand at 30, 90, 150, 210,
            // 270 and 330 degrees from it, and the three colours come round twice.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / balloons);
            target.AddBalloon(RangeScenarios.Put(it, "BALLOON_" + (i % 3) switch { 0 => "RED", 1 => "BLUE", _ => "YELLOW" }, new Vector3(sin * 0.8f, 0.85f + (cos * 0.75f), -0.1f)));
        }

        void Zone(SceneObject on, Vector3 at, Vector3 size, int score)
        {
            var zone = on.AddChild("TARGET", at);
            zone.Add<BoxCollider>(c => (c.Size, c.BlocksPaths) = (size, false));
            zone.Add<HitZone>(z => (z.Points, z.Target) = (score, target));
        }
    }
}
