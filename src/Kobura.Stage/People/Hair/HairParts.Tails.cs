/*
 * Shapes hair that hangs from a root: tails, braids and curls, plus the tie that holds the first
 * two. Each starts at the root and direction that Build passes in and runs down by the part's
 * length. A tail lays separate locks over a guide form, a braid winds tubes around a shared axis,
 * and a curl is one loft with a spiral groove. All append to the same surface, and Curl also reads
 * back the corners it has just added.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static partial class HairParts
{
    /// <summary>
    /// How far down the tail each lock ends, so that the tips are uneven. Tail indexes this by
    /// lock, so it needs at least as many entries as there are locks.
    /// </summary>
    private static readonly float[] StrandEndShares = [1f, 0.91f, 0.96f, 0.86f];

    private static void Tail(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.046f];
        float lift = part["lift", 0.045f];
        float curl = part["curl", 0f];
        // The tiny push along -Z gives Normalize a direction even when the tail points straight up
        // and nothing level remains.
        var level = Vector3.Normalize((away with { Y = 0f }) + new Vector3(0f, 0f, -1e-4f));
        var (first, second) = (root + (away * lift * 2.2f) + (Vector3.UnitY * lift * 0.6f), root + (level * ((lift * 2.1f) + (curl * 0.2f))) - (Vector3.UnitY * length * 0.5f));
        var last = root + (level * ((lift * 0.9f) + curl)) - (Vector3.UnitY * length);
        // A cubic Bézier curve from root to last, with first and second as control points. The
        // ring directions below also sample it slightly outside 0 to 1.
        Vector3 At(float t)
        {
            float u = 1f - t;
            return (root * u * u * u) + (first * 3f * u * u * t) + (second * 3f * u * t * t) + (last * t * t * t);
        }

        // Ring radii as shares of thick, from root to tip. The dip to 0.44 at the second ring is
        // the waist where the tie sits.
        float[] widths = [0.50f, 0.44f, 0.76f, 0.98f, 1.08f, 1.02f, 0.84f, 0.54f, 0.16f];
        var rings = new Ring[widths.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            float t = i / (float)(rings.Length - 1);
            var way = At(t + 0.03f) - At(t - 0.03f);
            // The first ring sits 2 cm deeper along the outward direction, so the tail starts
            // inside the head.
            rings[i] = Ring.Across(At(t) - (away * (i == 0 ? 0.02f : 0f)), way, thick * widths[i], thick * widths[i] * 0.9f);
        }

        // This form only guides the locks and is not drawn itself.
        var form = new Loft(rings);
        int count = detail.IsFar ? 3 : 4;
        for (int i = 0; i < count; i++)
        {
            float around = i / (float)count;
            // With 4 locks the half width is 0.185, so each covers 0.37 of the circle at a spacing
            // of 0.25 and overlaps its neighbours. The zero root depth set below also makes
            // HairLock crowd its rows at the root, where a tail bends.
            new HairLock(new Vector2(around, 0f), new Vector2(around + 0.08f, StrandEndShares[i]), 0.74f / count)
            {
                Thick = thick * 0.18f,
                LiftMetres = thick * 0.14f * (i % 2),
                TaperShare = 0.42f,
                TipRoundness = 1.8f,
                Neck = 1f,
                RootDepthMetres = 0f,
                StrandRepeats = 1f,
            }.AddTo(hair, form, detail);
        }

        // With nine rings, 0.125 is exactly the second one, the waist. The radius of 0.62 is the
        // waist's 0.44 plus the locks' thickness of 0.18.
        Tie(hair, part, detail, At(0.125f), Vector3.Normalize(At(0.16f) - At(0.09f)), thick * 0.62f);
    }

    private static void Braid(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.030f];
        var out_ = Vector3.Normalize(away with { Y = 0f });
        var side = Vector3.Cross(Vector3.UnitY, out_);
        Vector3 Axis(float t) => root + (out_ * ((0.034f * MathF.Sin(t * 2.2f)) - 0.012f)) - (Vector3.UnitY * (length * t));

        // The defaults of 0.34 long and 0.030 thick give about 2.2 turns, hence 17 rows up close
        // and 13 at middle distance. From afar a single plain tube replaces the three strands.
        float turns = length / (thick * 5.2f);
        int strands = detail.IsFar ? 1 : 3;
        int rows = detail.IsFar ? 3 : (int)(turns * (detail.IsNear ? 8f : 6f));
        for (int strand = 0; strand < strands; strand++)
        {
            Vector3 At(float t)
            {
                float turn = ((t * turns) + (strand / 3f)) * MathF.Tau;
                float apart = thick * (strands == 1 ? 0f : 0.70f) * (1f - (0.3f * t)) * BodyBones.Ramp(1.02f, 0.9f, t);
                // Sideways one wave per turn, outwards two: each strand traces a figure of eight,
                // and strands a third of a turn apart pass over and under each other.
                return Axis(t) + (side * (apart * MathF.Sin(turn))) + (out_ * (apart * 0.55f * MathF.Sin(turn * 2f)));
            }

            var rings = new Ring[rows + 1];
            for (int i = 0; i <= rows; i++)
            {
                float t = i / (float)rows;
                float wide = thick * (strands == 1 ? 1f : 0.66f) * (1f - (0.3f * t)) * (0.6f + (0.4f * BodyBones.Ramp(1f, 0.9f, t)));
                rings[i] = Ring.Across(At(t), At(t + 0.01f) - At(t - 0.01f), wide, wide);
            }

            // Replaces the first ring from the loop, so that every strand starts from one shared
            // place inside the head.
            rings[0] = Ring.Across(root - (away * 0.03f), away - (Vector3.UnitY * 0.5f), thick * 0.6f, thick * 0.6f);

            new Loft(rings).AddTo(hair, detail.IsNear ? 7 : 4, 1, static (around, along) => new Vector2(around, along), HairPainter.Tone(1f, 0.4f));
        }

        // The braid's length ends here, and the tuft hangs another 0.084 below the tie.
        var end = Axis(1f);
        Tie(hair, part, detail, end, -Vector3.UnitY, thick * 0.62f);
        Clump.Point[] tuft =
        [
            new(end, out_, thick * 0.45f, thick * 0.45f), new(end - new Vector3(0f, 0.028f, 0f), out_, thick * 0.72f, thick * 0.6f),
            new(end - new Vector3(0f, 0.056f, 0f) + (side * 0.004f), out_, thick * 0.5f, thick * 0.4f),
            new(end - new Vector3(0f, 0.084f, 0f) + (side * 0.014f), out_, 0.001f, 0.001f),
        ];
        Clump.AddTo(hair, tuft, detail.Pieces(6), static (across, along) => new Vector2(across, along), HairPainter.Tone(1f, 0.9f), detail.IsNear);
    }

    private static void Curl(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.034f];
        float turns = part["turns", 3.5f];
        var out_ = Vector3.Normalize(away with { Y = 0f });

        var rings = new Ring[detail.IsFar ? 4 : 8];
        for (int i = 0; i < rings.Length; i++)
        {
            float t = i / (rings.Length - 1f);
            // The square root rounds the ends off instead of leaving them as cones.
            float wide = thick * 1.2f * (1f - (0.4f * t)) * MathF.Sqrt(BodyBones.Ramp(0f, 0.12f, t) * BodyBones.Ramp(1.01f, 0.78f, t));
            var middle = root + (out_ * (0.020f + (0.012f * MathF.Sin(t * 3f)))) - (Vector3.UnitY * (length * t));
            rings[i] = Ring.Across(middle, -Vector3.UnitY, wide, wide);
        }

        // Zero in the groove and 1 on the ridge between. It repeats once around the circle, so the
        // pattern meets at the seam, and the square root keeps the groove narrow. In the relief
        // the groove sinks by 0.315 of thick and the ridge rises by 0.135.
        float Band(float around, float along) => MathF.Sqrt(MathF.Abs(MathF.Sin(MathF.PI * (around + (along * turns)))));
        var curl = new Loft(rings) { Relief = detail.IsFar ? null : (around, along) => thick * 0.45f * (Band(around, along) - 0.7f) * BodyBones.Ramp(1f, 0.85f, along) };
        int first = hair.Positions.Count;
        // The texture places must stay (around, along), because the loop below reads them back to
        // find each corner's band. White is only a filler until then.
        curl.AddTo(hair, detail.Sides(12), detail.Level switch { 0 => 3f, 1 => 2f, _ => 1f }, static (around, along) => new Vector2(around, along), Color.White);
        for (int i = first; i < hair.Positions.Count; i++)
        {
            hair.Colors[i] = HairPainter.Tone(0.87f + (0.14f * Band(hair.TexCoords[i].X, hair.TexCoords[i].Y)), 0.5f);
        }
    }

    private static void Tie(Surface hair, HairPart part, Detail detail, Vector3 at, Vector3 way, float radius)
    {
        if (part["tie", 1f] <= 0f)
        {
            return;
        }

        var tie = new Loft(
            Ring.Across(at - (way * 0.011f), way, radius * 0.6f, radius * 0.6f),
            Ring.Across(at - (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at, way, radius * 1.25f, radius * 1.25f),
            Ring.Across(at + (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at + (way * 0.011f), way, radius * 0.6f, radius * 0.6f));

        tie.AddTo(hair, detail.Sides(12), 1, static (_, _) => Vector2.Zero, TieColor);
    }
}
