/*
 * Describes a jungle clearing with a stepped temple as a map part with a single area. The temple
 * stands slightly behind the origin, with its stairs and a glowing stone face towards +Z, and a
 * path, columns and two rings of plants surround it. Shapes are placed by formulas on the loop
 * index, and both rings leave an opening at +Z where the path comes in. Tiers, stairs and face
 * depend on each other's heights, so these must change together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Jungle
{
    private static readonly Color Moss = Color.Lerp(Palette.StoneDark, Palette.Leaf, 0.35f);

    [Listed(Order = 11)]
    public static readonly MapPart Part = new("Jungle", 16f, [new("Jungle", Draw)], new Vector3(1f, 1.8f, 12.5f), new Vector3(0f, 3f, -2f))
    {
        TemplateName = "MAP_PART_11_JUNGLE",
        Kind = "LONELY",
        MeetingPoint = new(0f, 0f, 8f),
    };

    private static void Draw(Model m)
    {
        Temple(m);
        for (int i = 0; i < 9; i++)
        {
            m.Paint(Moss.Vary(i, 0.08f), Finish.Airy).Post(new Vector3(0.5f * MathF.Sin(i * 1.9f), -0.02f, 3.6f + (i * 1.25f)), 1.2f, 0.07f, 0.9f, 0.04f);
        }

        for (int i = 0; i < 22; i++)
        {
            // Yaw 0 is +Z. The 22 plants run from 24 to 336.9 degrees, which keeps about 47
            // degrees free for the path. The inner ring below does the same with 20 to 335
            // degrees.
            float yaw = 24f + (i * 14.9f);
            float far = 9.5f + (4.8f * Palette.Chance(i));
            var at = Vector3.Transform(new Vector3(0f, 0f, far), Angles.ToRotation(0f, yaw, 0f));
            m.Put(i % 3 == 0 ? BigLeaves(i) : Palm.Prop, at, i * 71f, 0.85f + (0.5f * Palette.Chance(i + 30)));
        }

        for (int i = 0; i < 10; i++)
        {
            float yaw = 20f + (i * 35f);
            m.Put(BigLeaves(i), Vector3.Transform(new Vector3(0f, 0f, 7.4f + (i % 3)), Angles.ToRotation(0f, yaw, 0f)), i * 40f, 0.7f + (0.1f * (i % 4)));
        }

        foreach (float x in (ReadOnlySpan<float>)[-3.4f, 3.4f])
        {
            m.Put(Column(x < 0f ? 2.6f : 1.5f), new Vector3(x, 0f, 6.2f), x * 9f).Put(Column(x < 0f ? 1.2f : 2.9f), new Vector3(x * 1.1f, 0f, 9.4f), x * 4f);
        }

        m.Thing("props/tree-round", new Vector3(-8.6f, 0f, -7f), 20f, 2.1f).Thing("props/tree-round", new Vector3(8.8f, 0f, -6f), 140f, 1.9f);
    }

    private static void Temple(Model m)
    {
        for (int tier = 0; tier < 3; tier++)
        {
            float half = 5.4f - (tier * 1.3f);
            float y = tier * 1.1f;
            // The tiers have half sizes 5.4, 4.1 and 2.8, which give 8, 6 and 4 stones a side. The
            // cast rounds down and the side is then shared out by the count, so the stones fill it
            // and grow a little: 10.8 / 8 = 1.35.
            int stones = (int)(half * 2f / 1.3f);
            for (int side = 0; side < 4; side++)
            {
                // One side is built facing +Z and turned in quarter steps about the temple's axis
                // at z -1.5.
                var wall = new Model();
                for (int i = 0; i < stones; i++)
                {
                    float x = -half + (half * 2f * (i + 0.5f) / stones);
                    wall.Post(
                        Palette.Chance(i + (side * 9) + tier) > 0.6f ? Moss : Palette.StoneDark.Vary(i + (tier * 5), 0.1f),
                        x, y, half - 0.5f, (half * 2f / stones) - 0.04f, 1.08f, 1f, 0.07f);
                }

                m.Put(wall, new Vector3(0f, 0f, -1.5f), side * 90f);
            }

            m.Paint(Moss, Finish.Airy).Post(new Vector3(0f, y + 1f, -1.5f), (half * 2f) - 0.6f, 0.09f, (half * 2f) - 0.6f);
            m.SolidPost(new Vector3(0f, y, -1.5f), half * 2f, 1.09f, half * 2f);
        }

        for (int i = 0; i < 12; i++)
        {
            var foot = new Vector3(0f, 0f, 5f - (i * 0.42f));
            // Twelve steps of 0.274 reach 3.288, level with the top tier's solid at 2.2 + 1.09 =
            // 3.29. Each step is solid from the ground up.
            float height = 0.274f * (i + 1);
            m.Post(Palette.Stone.Vary(i, 0.05f), 0f, 0f, foot.Z, 2.2f, height, 0.44f, 0.03f);
            m.SolidPost(foot, 2.2f, height, 0.42f);
        }

        Face(m, new Vector3(0f, 3.35f, -3f));
    }

    /// <summary>
    /// Builds the face round its own origin, looking towards +Z, then puts it at the given foot.
    /// Details are layered by z: the eye sockets end at 0.77 and the glowing balls reach 0.82, so
    /// they show in front.
    /// </summary>
    private static void Face(Model m, Vector3 foot)
    {
        var face = new Model();
        face.Post(Palette.StoneDark, 0f, 0f, 0f, 2.8f, 3f, 1.5f, 0.35f);
        face.Post(Moss, 0f, 2.5f, 0f, 3.1f, 0.7f, 1.7f, 0.3f);
        face.Post(Palette.Stone, 0f, 1f, 0.8f, 0.5f, 1f, 0.5f, 0.16f);
        face.Post(Palette.Stone, 0f, 2.05f, 0.75f, 2.2f, 0.28f, 0.4f, 0.12f);
        face.Post(Palette.Stone, 0f, 0.3f, 0.72f, 1.5f, 0.5f, 0.3f, 0.14f);
        face.Post(Palette.Navy.Shade(0.6f), 0f, 0.5f, 0.86f, 1.1f, 0.1f, 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[-0.62f, 0.62f])
        {
            face.Post(Palette.Navy.Shade(0.5f), x, 1.5f, 0.72f, 0.6f, 0.44f, 0.1f, 0.05f);
            face.Paint(Palette.LeafLight, Finish.Glow).Ball(new Vector3(x, 1.72f, 0.76f), new Vector3(0.17f, 0.15f, 0.06f), 2);
            face.Post(Palette.StoneDark, x * 2.5f, 1f, 0f, 0.4f, 1.4f, 0.8f, 0.14f);
        }

        for (int i = 0; i < 7; i++)
        {
            float x = -1.3f + (i * 0.43f);
            float length = 0.5f + (1.3f * Palette.Chance(i + 3));
            face.Rod(Palette.Leaf.Vary(i, 0.1f), new Vector3(x, 3.2f, 0.9f), new Vector3(x + 0.1f, 3.1f - length, 0.92f), 0.05f, 5);
            face.Paint(Palette.LeafLight).Ball(new Vector3(x + 0.1f, 3.1f - length, 0.92f), 0.1f, 0);
        }

        face.Lamps.Add(new LampSpot(new Vector3(0f, 1.7f, 1.6f), Palette.LeafLight, 6f, 1f, true));
        face.SolidPost(Vector3.Zero, 2.8f, 3.2f, 1.6f);
        m.Put(face, foot);
    }

    private static Model Column(float height)
    {
        var m = new Model();
        m.Post(Palette.StoneDark, 0f, -0.05f, 0f, 1f, 0.3f, 1f, 0.06f);
        // Profile points are radius and height. The last one goes back down to the axis and leaves
        // a hollow top: for a height of 2.6 the rim is at 2.72 and the middle at 2.55 above the
        // base.
        m.Paint(Palette.Stone).Lathe(new Vector3(0f, 0.25f, 0f), [new(0.36f, 0f), new(0.32f, height), new(0.2f, height + 0.12f), new(0f, height - 0.05f)], 9);
        m.Paint(Moss).Lathe(new Vector3(0f, 0.25f, 0f), [new(0.42f, 0f), new(0.37f, height * 0.3f)], 9);
        m.SolidPost(Vector3.Zero, 0.9f, height, 0.9f);
        return m;
    }

    private static Model BigLeaves(int number)
    {
        var m = new Model();
        for (int i = 0; i < 7; i++)
        {
            // Seven steps of 0.9 radians make 6.3, about a full turn. The number turns the plant
            // and varies its heights and colours.
            var (sin, cos) = MathF.SinCos((i * 0.9f) + number);
            float high = 0.7f + (0.8f * Palette.Chance(i + number));
            var way = new Vector3(sin, 0f, cos);
            var stem = (way * 0.45f) + new Vector3(0f, high, 0f);
            m.Rod(Palette.LeafDeep, Vector3.Zero, stem, 0.03f, 4);
            var side = new Vector3(cos, 0f, -sin) * 0.34f;
            var tip = stem + (way * 0.85f) - new Vector3(0f, 0.3f, 0f);
            // Each leaf is drawn twice on the same corners, once with its normal pointing up and
            // once down, so the underside gets its own colour and light.
            foreach (float face in (ReadOnlySpan<float>)[1f, -1f])
            {
                var draft = m.Paint((face > 0f ? Palette.Leaf : Palette.LeafDeep).Vary(i + number, 0.1f));
                var n = Vector3.Normalize(new Vector3(sin * 0.3f, face, cos * 0.3f));
                var middle = stem + (way * 0.35f) + new Vector3(0f, 0.06f, 0f);
                draft.Quad(draft.Corner(stem, n), draft.Corner(middle + side, n), draft.Corner(tip, n), draft.Corner(middle - side, n));
            }
        }

        return m;
    }
}
