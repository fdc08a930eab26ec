/*
 * Turns the parts of a hair style into geometry on a shared surface. AddTo is the way in: Build
 * finds the root on the head, picks a method by the part's kind, and the result is bound to the
 * part's bones, a second time mirrored if the style wants both sides. The shape methods read their
 * numbers from the part, with a usual value for what is missing, and make rings for a Loft or
 * points for a Clump. Positions are metres in the space of the modelled body; HairModel moves them
 * to the head's bone afterwards.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Tails, buns, braids, curls and single locks that a style adds to the shell.</summary>
internal static class HairParts
{
    /// <summary>
    /// Centre of the head for placing hair; Root and Crest measure their directions from it.
    /// </summary>
    private static readonly Vector3 Middle = new(0f, 1.235f, 0f);
    private static readonly Color Band = Color.FromHex("#FFFFFF");

    /// <summary>
    /// Each half is bound directly after its geometry is added, first the part and then its mirror
    /// image, because the two follow different bones. Keep these pairs in order.
    /// </summary>
    public static void AddTo(Surface hair, HairPart part, Detail detail, HairBones bones)
    {
        Build(hair, part, detail);
        hair.Bind(bones.Of(part, mirrored: false));
        if (part["both", 0f] > 0f)
        {
            // The mirror image is built on a surface of its own, so that the scaling by -1 in x
            // does not touch hair that is already there.
            var right = new Surface();
            Build(right, part, detail);
            hair.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
            hair.Bind(bones.Of(part, mirrored: true));
        }
    }

    /// <summary>Where a part grows from the hair, and the way out of the head there.</summary>
    public static (Vector3 Root, Vector3 Away) Root(HairPart part)
    {
        // An "around" of 0 is the back of the head (-Z), 0.25 the +X side and 0.5 the front.
        float height = part["height", 1.30f];
        var (sin, cos) = MathF.SinCos(part["around", 0f] * MathF.Tau);
        // Narrows the head's radius with the distance from Middle, as on an ellipse: at 1.30 it is
        // 0.95, so the root lies 0.183 from the axis. The Max keeps heights beyond 0.215 from
        // Middle from giving NaN; there the root falls on the axis.
        float up = MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow((height - Middle.Y) / 0.215f, 2f)));
        var root = new Vector3(sin * 0.192f * up, height, -cos * 0.192f * up);
        return (root, Vector3.Normalize(root - Middle));
    }

    /// <summary>How far a tail, braid or curl hangs down.</summary>
    public static float Length(HairPart part) => part["length", part.Kind == "tail" ? 0.32f : part.Kind == "braid" ? 0.34f : 0.30f];

    /// <summary>
    /// A kind without a case adds nothing and raises no error. Crest takes no root, since it
    /// spreads its own spikes around the head.
    /// </summary>
    private static void Build(Surface hair, HairPart part, Detail detail)
    {
        var (root, away) = Root(part);
        switch (part.Kind)
        {
            case "tail":
                Tail(hair, part, detail, root, away);
                break;
            case "bun":
                Bun(hair, part, detail, root, away);
                break;
            case "braid":
                Braid(hair, part, detail, root, away);
                break;
            case "curl":
                Curl(hair, part, detail, root, away);
                break;
            case "lock":
                Lock(hair, part, detail, root, away);
                break;
            case "crest":
                Crest(hair, part, detail);
                break;
        }
    }

    /// <summary>Hair bound together that swings out and hangs down to a point.</summary>
    private static void Tail(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.046f];
        float lift = part["lift", 0.045f];
        float curl = part["curl", 0f];
        // The small -Z term gives a direction even if away is vertical; it then points to the
        // back.
        var level = Vector3.Normalize((away with { Y = 0f }) + new Vector3(0f, 0f, -1e-4f));
        // Inner control points of the Bézier curve in At. The first goes out and up, the second
        // hangs 55% of the length down, so the tail arches before it falls. Curl moves the tip
        // fully but the second point by just 0.4 of it, which bends the end.
        var (first, second) = (root + (away * lift * 1.9f) + (Vector3.UnitY * lift * 0.5f), root + (level * ((lift * 1.7f) + (curl * 0.4f))) - (Vector3.UnitY * length * 0.55f));
        var last = root + (level * ((lift * 0.9f) + curl)) - (Vector3.UnitY * length);
        Vector3 At(float t)
        {
            float u = 1f - t;
            return (root * u * u * u) + (first * 3f * u * u * t) + (second * 3f * u * t * t) + (last * t * t * t);
        }

        // Multiples of thick at t = 0, 1/8, 2/8 and so on. The 0.50 at 1/8 is the waist under the
        // tie, which is placed at the same t and with the same factor; the 0 closes the tip.
        float[] widths = [0.80f, 0.50f, 0.80f, 1.02f, 1.08f, 1f, 0.80f, 0.46f, 0f];
        var rings = new Ring[widths.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            float t = i / (float)(rings.Length - 1);
            var way = At(t + 0.03f) - At(t - 0.03f);
            rings[i] = Ring.Across(At(t) - (away * (i == 0 ? 0.02f : 0f)), way, thick * widths[i], thick * widths[i] * 0.9f);
        }

        // Five ridges, about 5 mm deep at the usual thickness, that fade in over the first quarter
        // so the gathered hair stays smooth. The texture below repeats five times around as well;
        // change both counts together.
        var tail = new Loft(rings) { Relief = (around, along) => 0.11f * thick * MathF.Cos(around * 5f * MathF.Tau) * MathF.Min(1f, along * 4f) };
        tail.AddTo(hair, detail.IsNear ? 20 : detail.Sides(16), 1, static (around, along) => new Vector2(Strand(around * 5f), 0.05f + (along * 0.8f)), Color.White);
        Tie(hair, part, detail, At(0.125f), Vector3.Normalize(At(0.16f) - At(0.09f)), thick * 0.50f);
    }

    private static void Bun(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float size = part["size", 0.055f];
        // Moves the centre out by 0.55 of the size. The innermost ring lies a full size back from
        // there, so 0.45 of the size sinks into the hair.
        var center = root + (away * size * 0.55f);
        Ring At(float out_, float r) => Ring.Across(center + (away * out_ * size), away, r * size, r * size);
        // Radii of 0 at both ends close the form. Relief and texture use the same phase, around *
        // 4 + along * 1.6, so the strands wind along the ridges.
        var bun = new Loft(At(-1f, 0f), At(-0.85f, 0.5f), At(-0.4f, 0.92f), At(0.1f, 1f), At(0.6f, 0.78f), At(0.9f, 0.38f), At(0.97f, 0f))
        {
            Relief = (around, along) => size * 0.06f * MathF.Cos(((around * 4f) + (along * 1.6f)) * MathF.Tau),
        };
        bun.AddTo(hair, detail.Sides(20), detail.Steps(2), static (around, along) => new Vector2(Strand((around * 4f) + (along * 1.6f)), 0.08f + (along * 0.3f)), Color.White);
    }

    private static void Braid(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = Length(part);
        float thick = part["thick", 0.030f];
        // For the usual 0.34 this gives 8, 5 or 2 knots from fine to coarse. Below one knot's
        // length the loop does nothing, and the tie and brush remain.
        int knots = detail.Level switch { 0 => (int)(length / 0.042f), 1 => (int)(length / 0.06f), _ => 2 };
        for (int i = 0; i < knots; i++)
        {
            float t = i / (float)knots;
            float size = thick * (1f - (0.35f * t));
            var center = root + (away with { Y = 0f } * (0.030f * MathF.Sin(t * 2.4f))) - (Vector3.UnitY * (length * t));
            // Tilts the knots left and right in turn, at right angles to the way out of the head,
            // so that they look plaited.
            float turn = i % 2 == 0 ? 0.22f : -0.22f;
            var way = Vector3.Normalize(new Vector3(-away.Z * turn, -1f, away.X * turn));
            // A knot reaches 0.72 of the spacing to either side of its centre, so neighbours
            // overlap by almost half a spacing.
            float half = length / knots * 0.72f;
            var knot = new Loft(
                Ring.Across(center - (way * half), way, 0f, 0f), Ring.Across(center - (way * half * 0.65f), way, size * 0.8f, size * 0.75f),
                Ring.Across(center, way, size, size * 0.95f), Ring.Across(center + (way * half * 0.7f), way, size * 0.72f, size * 0.7f), Ring.Across(center + (way * half), way, 0f, 0f));
            knot.AddTo(hair, detail.Sides(10), 1, static (around, along) => new Vector2(Strand(around * 2f), 0.25f + (along * 0.2f)), Color.White);
        }

        // Meets the path of the knots, whose bulge at t = 1 is also about 0.020.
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
        var path = new Ring[12];
        for (int i = 0; i < path.Length; i++)
        {
            float t = i / (float)(path.Length - 1);
            // The first and last rings shrink to a point to close the form; between them the curl
            // thins from about 1.05 to 0.6 of thick.
            float wide = i == 0 || i == path.Length - 1 ? 0f : thick * (1.1f - (0.55f * t));
            path[i] = Ring.Across(root + (out_ * (0.020f + (0.012f * MathF.Sin(t * 3f)))) - (Vector3.UnitY * (length * t)), -Vector3.UnitY, wide, wide);
        }

        // Adding along * turns to the angle twists two ridges around a straight core, so the curl
        // is relief and not a wound path. The texture below takes the same phase to stay on the
        // ridges.
        var curl = new Loft(path) { Relief = (around, along) => thick * 0.20f * MathF.Cos((around + (along * turns)) * 2f * MathF.Tau) };
        curl.AddTo(hair, detail.Sides(12), detail.Steps(1), (around, along) => new Vector2(Strand((around + (along * turns)) * 2f), 0.15f + (along * 0.7f)), Color.White);
    }

    /// <summary>A single lock that springs up or falls from its root.</summary>
    private static void Lock(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        // Has its own usual length, much shorter than the one Length gives to hanging hair.
        float length = part["length", 0.10f];
        float width = part["thick", 0.014f];
        float lean = part["lean", 0.5f];
        float rise = part["rise", 0.6f];
        var side = new Vector3(lean, 0f, part["forward", 0f]);
        // Starts 12 mm under the surface. Rise shares the length between springing out and
        // falling: the usual 0.6 ends about 29 mm out and 40 mm down, while 1 has no fall at all.
        // Lean and forward grow with t squared, so they mostly bend the tip.
        Vector3 At(float t) => root - (away * 0.012f) + (away * (length * rise * MathF.Sin(t * 2.2f) * 0.6f)) + (side * (length * t * t)) - (Vector3.UnitY * (length * (1f - rise) * t));
        var path = new Clump.Point[5];
        for (int i = 0; i < path.Length; i++)
        {
            float t = i / 4f;
            // The facing is drawn towards the front, so that the flat of the lock shows to someone
            // looking at the face. The last point is nearly closed, at 3% of the width.
            path[i] = new Clump.Point(At(t), Vector3.Normalize((away * 0.4f) + new Vector3(0f, 0.1f, 0.6f)), width * (i == 4 ? 0.03f : 1f - (t * 0.35f)), width * 0.6f * (1f - (t * 0.7f)));
        }

        Clump.AddTo(hair, path, detail.Pieces(7), static (across, along) => new Vector2(across, 0.25f + (along * 0.5f)), Color.White, detail.IsNear);
    }

    /// <summary>The texture place across a strand that begins with each whole number; there and back, so that nothing tears.</summary>
    private static float Strand(float x) => 0.5f - MathF.Abs(x - MathF.Floor(x) - 0.5f);

    /// <summary>A wreath of short spikes that makes a cut look ruffled.</summary>
    private static void Crest(Surface hair, HairPart part, Detail detail)
    {
        int count = (int)part["count", 7f];
        float height = part["height", 1.36f];
        float length = part["length", 0.07f];
        for (int i = 0; i < count; i++)
        {
            // The half step centres the spikes in the span: 7 over a full turn start at 1/14 and
            // never meet at the seam.
            float around = part["from", 0f] + ((i + 0.5f) * part["span", 1f] / count);
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // Neighbours sit 40 mm apart in height by turns, which breaks up the ring into a
            // ruffle.
            float y = height + (i % 2 == 0 ? 0.018f : -0.022f);
            float up = MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow((y - Middle.Y) / 0.212f, 2f)));
            var away = Vector3.Normalize(new Vector3(sin * up, (y - Middle.Y) / 0.212f, -cos * up));
            // Takes away the part that points along away, so the spike lies flat against the head
            // and leans outwards only by the offsets below.
            var down = Vector3.Normalize(new Vector3(sin, -0.9f, -cos) - (away * Vector3.Dot(new Vector3(sin, -0.9f, -cos), away)));
            var root = Middle + (away * 0.186f);
            // Begins sunk 14 mm into the hair, is widest near the root and ends in a tip. "up"
            // lifts the tip by 0.8 of its value and the point before by 0.3, so spikes bend up
            // instead of standing off stiffly.
            Clump.Point[] path =
            [
                new(root - (down * length * 0.6f) - (away * 0.014f), away, length * 0.22f, 0.010f), new(root + (away * 0.002f), away, length * 0.42f, 0.020f),
                new(root + (down * length * 0.50f) + (away * (0.010f + (part["up", 0f] * 0.3f))), away, length * 0.34f, 0.017f),
                new(root + (down * length * 0.95f) + (away * (0.018f + (part["up", 0f] * 0.8f))), away, 0.002f, 0.002f),
            ];
            Clump.AddTo(hair, path, detail.Pieces(5), static (across, along) => new Vector2(across, 0.30f + (along * 0.3f)), Color.White);
        }
    }

    private static void Tie(Surface hair, HairPart part, Detail detail, Vector3 at, Vector3 way, float radius)
    {
        if (part["tie", 1f] <= 0f)
        {
            return;
        }

        // A ring 22 mm long, thickest in the middle. Its ends shrink to 0.6 of the radius, so that
        // they disappear inside the hair.
        var tie = new Loft(
            Ring.Across(at - (way * 0.011f), way, radius * 0.6f, radius * 0.6f), Ring.Across(at - (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at, way, radius * 1.25f, radius * 1.25f),
            Ring.Across(at + (way * 0.009f), way, radius * 1.05f, radius * 1.05f), Ring.Across(at + (way * 0.011f), way, radius * 0.6f, radius * 0.6f));

        // The lowest strip of the hair texture is darker than any hair: every colour gets a fitting tie.
        tie.AddTo(hair, detail.Sides(12), 1, static (_, _) => new Vector2(0.5f, 0.995f), Band);
    }
}
