/*
 * Models the hair that hangs from the head: tails, braids and curls, and the ties that hold them.
 * Each method starts at a root on the head with a direction away from it, reads its sizes from the
 * part with a usual value for those left out, and appends its geometry to the given surface. Tail
 * lays locks over a loft, Braid stacks knots, and Curl winds a band; coarser detail means fewer
 * pieces. Tail and Braid call Tie to cover the place where the hair is gathered.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

internal static partial class HairParts
{
    // Where the strands of a tail end, so that it runs out in a brush and not in a cone.
    private static readonly float[] TailTips = [1f, 0.91f, 0.96f, 0.86f];

    /// <summary>Hair bound together that swings out and hangs down to a point.</summary>
    private static void Tail(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.046f];
        float lift = part["lift", 0.045f];
        float curl = part["curl", 0f];
        // The tiny push towards -Z keeps the vector from being zero when away points straight up
        // or down, where normalizing would give NaN.
        var level = Vector3.Normalize((away with { Y = 0f }) + new Vector3(0f, 0f, -1e-4f));
        // These are the inner control points of a cubic Bézier curve. With a lift of 0.045, first
        // lies 99 mm outwards and 27 mm up, so the tail springs off the head before second and
        // last pull it down. A positive curl throws the tip outwards.
        var (first, second) = (root + (away * lift * 2.2f) + (Vector3.UnitY * lift * 0.6f), root + (level * ((lift * 2.1f) + (curl * 0.2f))) - (Vector3.UnitY * length * 0.5f));
        var last = root + (level * ((lift * 0.9f) + curl)) - (Vector3.UnitY * length);
        Vector3 At(float t)
        {
            float u = 1f - t;
            return (root * u * u * u) + (first * 3f * u * u * t) + (second * 3f * u * t * t) + (last * t * t * t);
        }

        // Ring sizes in multiples of thick, at even steps along the curve. The narrow second one
        // sits at t = 1/8, exactly where Tie is placed below; adding or removing an entry shifts
        // that waist away from the tie.
        float[] widths = [0.50f, 0.44f, 0.76f, 0.98f, 1.08f, 1.02f, 0.84f, 0.54f, 0.16f];
        var rings = new Ring[widths.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            float t = i / (float)(rings.Length - 1);
            // At the two ends this samples slightly outside 0 to 1, which the polynomial allows,
            // so the end rings get a direction too.
            var way = At(t + 0.03f) - At(t - 0.03f);
            // Pulls the first ring 2 cm towards the head, so that no gap shows at the root.
            rings[i] = Ring.Across(At(t) - (away * (i == 0 ? 0.02f : 0f)), way, thick * widths[i], thick * widths[i] * 0.9f);
        }

        var form = new Loft(rings);
        // May not exceed the length of TailTips, which is indexed by the same counter. The locks
        // share the circumference, so fewer of them are made wider: 0.74 / 3 instead of 0.74 / 4.
        int count = detail.IsFar ? 3 : 4;
        for (int i = 0; i < count; i++)
        {
            float around = i / (float)count;
            new HairLock(new Vector2(around, 0f), new Vector2(around + 0.08f, TailTips[i]), 0.74f / count)
            {
                Thick = thick * 0.18f, Lift = thick * 0.09f * (i % 2), Point = 0.42f, Round = 1.8f, Neck = 1f, Sink = 0f, Strands = 1f,
            }.AddTo(hair, form, detail);
        }

        Tie(hair, part, detail, At(0.125f), Vector3.Normalize(At(0.16f) - At(0.09f)), thick * 0.62f);
    }

    private static void Braid(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.030f];
        // The usual length of 0.34 gives 6 knots at the finest level, 5 at the next and 2 beyond.
        // A braid too short for one knot skips the loop and keeps its tie and brush.
        int knots = detail.Level switch { 0 => (int)(length / 0.051f), 1 => (int)(length / 0.06f), _ => 2 };
        for (int i = 0; i < knots; i++)
        {
            float t = i / (float)knots;
            float size = thick * (1f - (0.35f * t));
            var center = root + (away with { Y = 0f } * (0.030f * MathF.Sin(t * 2.4f))) - (Vector3.UnitY * (length * t));

            // Strands come from both sides in turn and cross the middle.
            float lean = i % 2 == 0 ? 1f : -1f;
            var side = Vector3.Normalize(new Vector3(-away.Z, 0f, away.X)) * lean;
            // Shifts the knot to one side and slants it back across the middle; lean flips with
            // each knot, which makes the plait.
            center += side * size * 0.30f;
            var way = Vector3.Normalize((side * -0.75f) - Vector3.UnitY);
            // Half a knot is a little longer than the distance between two centres, so neighbours
            // overlap deeply and leave no holes.
            float half = length / knots * 1.05f;
            var knot = new Loft(
                Ring.Across(center - (way * half), way, 0f, 0f), Ring.Across(center - (way * half * 0.65f), way, size * 0.8f, size * 0.75f),
                Ring.Across(center, way, size, size * 0.95f), Ring.Across(center + (way * half * 0.7f), way, size * 0.72f, size * 0.7f), Ring.Across(center + (way * half), way, 0f, 0f));
            knot.AddTo(hair, detail.Sides(12), detail.IsNear ? 1.25f : 1f, static (around, along) => new Vector2(Strand(around * 2f), 0.25f + (along * 0.2f)), Color.White);
        }

        // Continues the knots' path: at t = 1 its bulge, 0.030 * sin(2.4), is also about 0.020.
        // The brush then hangs 55 mm below the braid's length.
        var end = root + (away with { Y = 0f } * 0.020f) - (Vector3.UnitY * length);
        Tie(hair, part, detail, end, -Vector3.UnitY, thick * 0.55f);
        Clump.Point[] brush = [new(end, away, thick * 0.4f, thick * 0.4f), new(end - new Vector3(0f, 0.022f, 0f), away, thick * 0.6f, thick * 0.5f), new(end - new Vector3(0f, 0.055f, 0f), away, 0.001f, 0.001f)];
        Clump.AddTo(hair, brush, detail.Pieces(4), static (across, along) => new Vector2(across, 0.7f + (along * 0.2f)), Color.White);
    }

    private static void Curl(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.034f];
        float turns = part["turns", 3.5f];
        var out_ = Vector3.Normalize(away with { Y = 0f });

        // A band wound around nothing: each turn covers the gap to the next.
        int steps = detail.Level switch { 0 => (int)(turns * 7f), 1 => (int)(turns * 5f), _ => 4 };
        // Without winding the angle stays 0, so far away the curl becomes one flat strip facing
        // outwards.
        float winding = detail.IsFar ? 0f : turns * MathF.Tau;
        var path = new Clump.Point[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float t = i / (float)steps;
            float taper = MathF.Sqrt(BodyBones.Ramp(0f, 0.12f, t) * BodyBones.Ramp(1.02f, 0.75f, t)) * (1f - (0.35f * t));
            var (sin, cos) = MathF.SinCos(winding * t);
            var outside = (out_ * cos) + (Vector3.Cross(Vector3.UnitY, out_) * sin);
            var middle = root + (out_ * (0.020f + (0.012f * MathF.Sin(t * 3f)))) - (Vector3.UnitY * (length * t));
            // Follows the drop per turn: 0.30 / 3.5 * 0.56 is 0.048. More turns make the band
            // narrower; a longer curl makes it wider.
            float wide = detail.IsFar ? thick : length / turns * 0.56f;
            path[i] = new Clump.Point(middle + (outside * thick * 0.62f * taper), outside, wide * taper, thick * 0.5f * taper);
        }

        Clump.AddTo(hair, path, steps, static (across, along) => new Vector2(across, 0.15f + (along * 0.7f)), Color.White, detail.IsNear);
    }

    private static void Tie(Surface hair, HairPart part, Detail detail, Vector3 at, Vector3 way, float radius)
    {
        // A tie is usual; a style leaves it out with a "tie" of 0 or less.
        if (part["tie", 1f] <= 0f)
        {
            return;
        }

        var tie = new Loft(
            Ring.Across(at - (way * 0.011f), way, radius * 0.6f, radius * 0.6f), Ring.Across(at - (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at, way, radius * 1.25f, radius * 1.25f),
            Ring.Across(at + (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at + (way * 0.011f), way, radius * 0.6f, radius * 0.6f));

        // One texture place for the whole tie keeps strands from showing on it.
        tie.AddTo(hair, detail.Sides(12), 1, static (_, _) => Vector2.Zero, Band);
    }
}
