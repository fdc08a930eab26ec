/*
 * Builds the model of the town's park: sand paths between three round places, their furnishings,
 * trees, grass and a hedge. Draw fills one Model in a fixed run of calls, and the helpers add to
 * that same Model. Places are kept as flat vectors whose Y is the world's Z, and At lifts them to
 * the ground. The path lines are written out in Draw, Lanterns and IsOffPaths, so a moved path
 * must be changed in all three.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Park
{
    /// <summary>
    /// West, South and North bound the trees, the grass and the hedge; the fourth side is
    /// River.West, so the park is tied to the river's bank.
    /// </summary>
    public const float West = -108f;
    public const float South = -26f;
    public const float North = 56f;
    public static readonly Vector2 Plaza = new(-82f, 4f);
    public static readonly Vector2 Playground = new(-94f, 34f);
    public static readonly Vector2 Pavilion = new(-71f, 36f);

    public static Model Draw()
    {
        var m = new Model();
        // The path starts 1.3 m outside the bank at Z -6.5, the middle line of the river's bridge.
        // The 7.5, 6.5 and 4.2 passed with the places are the radii of the discs drawn below, so
        // they must change together.
        Ground.PathBetween(m, new Vector2(River.West - 1.3f, -6.5f), 0f, Plaza, 7.5f, 3.2f, Palette.Sand);
        Ground.PathBetween(m, Plaza, 7.5f, Playground, 6.5f, 2.4f, Palette.Sand);
        Ground.PathBetween(m, Plaza, 7.5f, Pavilion, 4.2f, 2.4f, Palette.Sand);
        Ground.PathBetween(m, Pavilion, 4.2f, Playground, 6.5f, 2.4f, Palette.Sand);
        Ground.Round(m, Plaza, 7.5f);
        Ground.Round(m, Playground, 6.5f, Palette.Sand);
        Ground.Round(m, Pavilion, 4.2f);
        m.Put(Fountain.Prop, At(Plaza));
        // Eight spots lie 45 degrees apart around the plaza, starting at 22.5. Spot 0 points out
        // at 22.5 and its props are turned to 202.5, back to the middle. A spot less than 2.3 m
        // from a path's middle line stays empty so that it doesn't block the way.
        for (int i = 0; i < 8; i++)
        {
            float yaw = 22.5f + (i * 45f);
            var out6 = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, yaw, 0f));
            if (IsOffPaths(Plaza + new Vector2(out6.X * 7f, out6.Z * 7f), 2.3f))
            {
                m.Put(i % 2 == 0 ? Bench.Prop : FlowerBed.Prop, At(Plaza) + (out6 * 6.2f), yaw + 180f);
                m.Put(i % 3 == 1 ? StreetLamp.Prop : Bush.Prop, At(Plaza) + (out6 * 8.3f), yaw + 180f);
            }
        }

        Signpost.Draw(m, At(Plaza) + new Vector3(2.6f, 0f, 7f), ("PLAYGROUND", -22f), ("PAVILION", 19f), ("TOWN", 115f));
        m.Put(Swing.Prop, At(Playground) + new Vector3(-2.8f, 0f, 1.6f), 60f);
        m.Put(Slide.Prop, At(Playground) + new Vector3(2.6f, 0f, 2.4f), 200f);
        m.Put(Bench.Prop, At(Playground) + new Vector3(1f, 0f, -5.2f));
        m.Put(StreetLamp.Prop, At(Playground) + new Vector3(-4.6f, 0f, -4.2f), 45f);
        m.Put(StreetLamp.Prop, At(Playground) + new Vector3(5f, 0f, 4.6f), -135f);
        SandCastle(m, At(Playground) + new Vector3(2f, 0.03f, -2.6f));
        m.Put(PavilionHouse, At(Pavilion));
        Lanterns(m);
        Trees(m);
        // The limits of 8 and 7 m keep grass half a metre clear of the plaza's and playground's
        // discs.
        Ground.Tufts(
            m, new Vector2(West, South), new Vector2(River.West - 3f, North), 260, 5000,
            static at => IsOffPaths(at, 2f) && Vector2.Distance(at, Plaza) > 8f && Vector2.Distance(at, Playground) > 7f);
        Border(m);
        return m;
    }

    /// <summary>
    /// Six columns stand 2.7 m from the middle, 60 degrees apart, matching the six sides of the
    /// roof. Benches go halfway between columns and face inwards; leaving out number 3, at 210
    /// degrees, keeps one side open as the way in.
    /// </summary>
    private static readonly Prop PavilionHouse = new(static m =>
    {
        for (int i = 0; i < 6; i++)
        {
            var at = Vector3.Transform(new Vector3(0f, 0f, 2.7f), Angles.ToRotation(0f, i * 60f, 0f));
            m.Paint(Palette.White).Lathe(at, [new(0.16f, 0f), new(0.16f, 0.2f), new(0.1f, 0.28f), new(0.1f, 2.4f), new(0.18f, 2.55f)], 8);
            m.SolidPost(at, 0.25f, 2.5f, 0.25f);
            if (i != 3)
            {
                m.Put(Bench.Prop, Vector3.Transform(new Vector3(0f, 0f, 2.05f), Angles.ToRotation(0f, (i * 60f) + 30f, 0f)), (i * 60f) + 210f);
            }
        }

        m.Paint(Palette.Peach).Lathe(Vector3.Zero, [new(3.1f, 2.5f), new(3.1f, 2.75f), new(2.6f, 2.75f), new(2.6f, 2.5f)], 6);
        m.Paint(Palette.Teal).Lathe(Vector3.Zero, [new(3.5f, 2.7f), new(2.2f, 3.4f), new(0.9f, 4.3f), new(0.1f, 5.1f)], 6);
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 5.2f, 0f), 0.17f);
        m.Lamp(new Vector3(0f, 2.3f, 0f), 8f, 1f);
    });

    private static void SandCastle(Model m, Vector3 at)
    {
        var sand = Palette.Sand.Shade(0.9f);
        m.Paint(sand).Lathe(at, [new(0.75f, 0f), new(0.6f, 0.08f), new(0.5f, 0.1f), new(0f, 0.1f)], 16);
        for (int i = 0; i < 4; i++)
        {
            // The half step puts the towers on the diagonals: i = 0 gives 45 degrees, so about
            // 0.25 m along both X and Z.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 4f);
            m.Paint(sand).Lathe(at + new Vector3(sin * 0.36f, 0.08f, cos * 0.36f), [new(0.13f, 0f), new(0.1f, 0.24f), new(0.12f, 0.25f), new(0.12f, 0.3f), new(0f, 0.3f)], 9);
        }

        m.Paint(sand).Lathe(at + new Vector3(0f, 0.08f, 0f), [new(0.2f, 0f), new(0.15f, 0.36f), new(0f, 0.55f)], 10);
        m.Rod(Palette.Wood, at + new Vector3(0f, 0.55f, 0f), at + new Vector3(0f, 0.85f, 0f), 0.01f, 4);
        // The flag is 0.15 wide and centred 0.08 beside the pole, so it begins right at the pole
        // instead of being cut by it.
        m.Post(Palette.Red, 0.08f + at.X, at.Y + 0.74f, at.Z, 0.15f, 0.1f, 0.01f);
        m.Rod(Palette.Red, at + new Vector3(0.95f, 0f, 0.3f), at + new Vector3(0.95f, 0.2f, 0.3f), 0.1f, 10);
        m.Rod(Palette.Sky, at + new Vector3(0.8f, 0f, -0.3f), at + new Vector3(0.95f, 0.4f, -0.4f), 0.015f, 5);
        m.SolidPost(at, 1.1f, 0.3f, 1.1f);
    }

    private static void Lanterns(Model m)
    {
        foreach (var (from, to) in (ReadOnlySpan<(Vector2, Vector2)>)[(new(River.West, -6.5f), Plaza), (Plaza, Playground), (Plaza, Pavilion), (Pavilion, Playground)])
        {
            var way = to - from;
            // Swapping the parts of the direction and negating one gives a vector square to the
            // path. At 1.9 m the lanterns stand beside the sand; they come at 36, 52 and 68
            // percent of the way, with the middle one on the other side.
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * 1.9f;
            for (int i = 0; i < 3; i++)
            {
                var at = from + (way * (0.36f + (i * 0.16f))) + (i % 2 == 0 ? side : -side);
                m.Put(StoneLantern.Prop, At(at), i * 40f);
            }
        }
    }

    private static Vector3 At(Vector2 place) => new(place.X, 0f, place.Y);

    private static void Trees(Model m)
    {
        string[] kinds = ["props/tree-round", "props/tree-cherry", "props/tree-tall", "props/tree-round"];
        int planted = 0;
        // The loop counts tries, not trees: a rejected place uses up its i, and after 400 tries it
        // ends even with fewer than 46 trees. Kind, turn and size follow i too, so changing IsFree
        // also changes which trees appear.
        for (int i = 0; planted < 46 && i < 400; i++)
        {
            var at = new Vector2(
                West + 2f + ((River.West - West - 6f) * Palette.Chance((i * 2) + 7000)), South + 2f + ((North - South - 4f) * Palette.Chance((i * 2) + 7001)));
            if (IsFree(at))
            {
                m.Thing(kinds[i % 4], At(at), i * 37f, 0.95f + (0.5f * Palette.Chance(i + 7500)));
                planted++;
            }
        }
    }

    /// <summary>
    /// The distances are the discs' radii plus room for a tree: 7.5 + 3.5, 6.5 + 2.5 and 4.2 + 2.8.
    /// </summary>
    private static bool IsFree(Vector2 at) =>
        Vector2.Distance(at, Plaza) > 11f && Vector2.Distance(at, Playground) > 9f && Vector2.Distance(at, Pavilion) > 7f
        && IsOffPaths(at, 3f);

    private static bool IsOffPaths(Vector2 at, float distance) =>
        Away(at, new Vector2(River.West, -6.5f), Plaza, distance) && Away(at, Plaza, Playground, distance)
        && Away(at, Plaza, Pavilion, distance) && Away(at, Pavilion, Playground, distance);

    /// <summary>
    /// Finds the nearest point on the stretch and compares its distance. From (0, 0) to (10, 0),
    /// the point (4, 3) gives t = 0.4 and distance 3; (-3, 4) is clamped to t = 0 and gives 5. The
    /// ends must differ, as the division is by the squared length.
    /// </summary>
    private static bool Away(Vector2 at, Vector2 from, Vector2 to, float distance)
    {
        var way = to - from;
        float t = Math.Clamp(Vector2.Dot(at - from, way) / way.LengthSquared(), 0f, 1f);
        return Vector2.Distance(at, from + (way * t)) > distance;
    }

    private static void Border(Model m)
    {
        foreach (var (min, max) in (ReadOnlySpan<(Vector3, Vector3)>)
            [
                (new(West - 1f, 0f, South - 1f), new(River.West, 1.3f, South)),
                (new(West - 1f, 0f, North), new(River.West, 1.3f, North + 1f)),
                (new(West - 1f, 0f, South), new(West, 1.3f, North)),
            ])
        {
            m.Paint(Palette.LeafDeep).Block(min, max, 0.25f);
            // The obstacle reaches 4 m while the hedge is 1.3 m high, so jumping onto the hedge
            // doesn't lead out of the park.
            m.Solid(min, max with { Y = 4f });
        }
    }
}
