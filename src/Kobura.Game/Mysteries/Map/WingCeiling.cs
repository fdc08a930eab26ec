/*
 * Builds two kinds of ceiling decoration in code: a paper whale and upside-down umbrellas. Both
 * hang below y = 0, where their strings end. The whale's skin and ribs take their points from At,
 * which turns a ring and a side into a position, so a change there moves both together. Fins, eyes
 * and strings have their own coordinates and don't follow At. The umbrella is a finished model
 * that a matrix scales, turns over and lowers.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>The origin of each model is on the ceiling.</summary>
internal static class WingCeiling
{
    public static readonly Prop Whale = new(static m =>
    {
        const int Rings = 15, Sides = 12;
        const float WhaleLength = 3.7f, Hang = -0.45f;
        ReadOnlySpan<Color> papers = [Color.FromHex("#8FB5C4"), Color.FromHex("#7FA3B8"), Color.FromHex("#A3C2C9"), Color.FromHex("#E9DDBF"), Color.FromHex("#93A9C0")];
        for (int ring = 0; ring < Rings; ring++)
        {
            for (int i = 0; i < Sides; i++)
            {
                float down = -MathF.Cos((i + 0.5f) * MathF.Tau / Sides);
                // Panels 4 to 7 face down far enough to be cream. Elsewhere paper 3 comes only
                // from a chance above 0.86, because the pattern replaces 3 with 0: ring 1, side 1
                // gives (2 + 1) % 5 = 3 and so paper 0.
                var paper = down > 0.45f ? Palette.Cream : papers[Palette.Chance((ring * 17) + i) > 0.86f ? 3 : ((ring * 2) + i) % 5 is var k && k == 3 ? 0 : k];
                var draft = m.Paint(paper.Vary((ring * 31) + i, 0.05f));
                draft.Quad(Skin(draft, ring, i), Skin(draft, ring, i + 1), Skin(draft, ring + 1, i + 1), Skin(draft, ring + 1, i));
            }

            if (ring is > 1 and < 13 && ring % 2 == 0)
            {
                for (int i = 0; i < Sides; i++)
                {
                    // Widening x by 1% lifts the ribs off the skin at the sides.
                    m.Rod(Palette.WoodLight, At(ring, i) * new Vector3(1.01f, 1f, 1f), At(ring, i + 1) * new Vector3(1.01f, 1f, 1f), 0.011f, 4);
                }
            }
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Fin(m, new(side * 0.4f, Hang - 0.2f, 0.75f), new(side * 0.46f, Hang - 0.24f, 0.2f), new(side * 1.05f, Hang - 0.15f, 0.05f), papers[1]);
            Fin(m, new(0f, Hang + 0.12f, -1.6f), new(0f, Hang + 0.1f, -1.95f), new(side * 0.62f, Hang + 0.3f, -2.25f), papers[0]);
            m.Paint(Palette.White).Ball(new(side * 0.41f, Hang + 0.02f, 1.24f), new Vector3(0.035f, 0.075f, 0.075f), 2);
            m.Paint(Palette.Navy).Ball(new(side * 0.438f, Hang + 0.01f, 1.255f), new Vector3(0.022f, 0.046f, 0.046f), 2);
        }

        m.SolidOverhead(new(0f, -0.375f, -0.2f), new(2.2f, 0.75f, WhaleLength + 0.5f));
        foreach (float z in (ReadOnlySpan<float>)[1.1f, -0.1f, -1.3f])
        {
            m.Rod(Palette.Cream, new(0f, Hang, z), new(0f, 0f, z), 0.006f, 4);
        }

        static int Skin(Shapes.Draft draft, int ring, int i)
        {
            var at = At(ring, i);
            // The z part tilts normals forward before ring 7 and backward after it. At ring 0,
            // where all corners meet in one point, it also keeps the vector from being zero.
            return draft.Corner(at, Vector3.Normalize(new Vector3(at.X, at.Y - Hang, (7f - ring) * 0.05f)));
        }

        static Vector3 At(int ring, int i)
        {
            float part = ring / (float)Rings;
            // The body is widest where part^0.62 is 0.5, about a third of the way from the nose.
            // Max keeps a sine rounded below zero at the tail from making Pow return NaN.
            float wide = 0.47f * MathF.Pow(MathF.Max(0f, MathF.Sin(MathF.PI * MathF.Pow(part, 0.62f))), 0.75f) + (part > 0.5f ? 0.03f : 0f);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            return new(sin * wide, Hang + (cos * wide * 0.86f) + (0.14f * MathF.Max(0f, part - 0.55f)), (0.5f - part) * WhaleLength);
        }
    });

    /// <summary>A lost umbrella, hung upside down below a leak.</summary>
    public static Model Umbrella(int number)
    {
        const float Size = 0.82f, Hang = 0.24f;
        var upright = new Model();
        // The index wraps around, but number must not be negative, since % keeps the sign.
        upright.Put(OpenUmbrella.All[number % OpenUmbrella.All.Count], Vector3.Zero);
        var m = new Model();
        // Scale applies first and translation last, so Hang isn't scaled. Number 4 gives a tilt of
        // exactly 180 degrees and a turn of 200.
        var place = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(180f + (number % 3 * 5f) - 5f, number * 50f, 0f))
            * Matrix4x4.CreateTranslation(0f, -Hang, 0f);
        m.Paint(Color.White).Add(upright.DraftOf(Finish.Matte)!, place, Color.FromHex("#F1E7DC"));
        m.Rod(Palette.Cream, Vector3.Zero, new(0f, -Hang, 0f), 0.006f, 4);

        m.SolidOverhead(new(0f, -0.5f, 0f), new(1f, 0.9f, 1f));

        m.Paint(Palette.Sky, Finish.Airy).Disc(new(0f, -Hang - (0.8f * Size), 0f), Vector3.UnitY, 0.2f, 14);
        m.Paint(Palette.Sky.Shade(1.1f)).Ball(new(0.04f, -Hang - 0.3f, 0.05f), new Vector3(0.013f, 0.022f, 0.013f), 1);
        return m;
    }

    private static void Fin(Model m, Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        // The three points must not lie on one line, or the normal becomes NaN. Drawing with both
        // n and -n makes their order irrelevant, which the mirrored fins rely on.
        var n = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        foreach (var normal in (ReadOnlySpan<Vector3>)[n, -n])
        {
            var draft = m.Paint(color);
            draft.TriangleSeenFrom(draft.Corner(a, normal), draft.Corner(b, normal), draft.Corner(c, normal), normal);
        }
    }
}
