/*
 * Registers tails of two kinds. Worn tails hang from the hips at Root and swing through TailSway;
 * their builders place points with At, or with offsets from Root. The mermaid and naga tails are
 * sewn to the wearer's measurements instead, hide the legs and bind themselves to hip and skirt
 * bones.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class Tails
{
    /// <summary>
    /// The shared starting point at the back of the hips; it is also passed as the place of the
    /// worn piece, so the shapes and their attachment must keep using the same value.
    /// </summary>
    private static readonly Vector3 Root = new(0f, 0.625f, -0.080f);

    [CatalogueFamily("accessories-tails")]
    public static void AddTo(Catalogue catalogue)
    {
        Tail("tail-cat", static m => Curved(m, 0.019f, 1f, "#FFFDF7"));
        Tail("tail-tight", static m => Curved(m, 0.015f, 0.75f, null));
        Tail("tail-tight-long", static m => Curved(m, 0.015f, 1.35f, null));
        Tail("tail-bunny", static m =>
        {
            m.Dye().Ball(Root + new Vector3(0f, -0.005f, -0.045f), 0.050f);
            for (int i = 0; i < 14; i++)
            {
                // Spreads 14 tufts over a sphere: the heights fall in even steps from 0.93 to
                // -0.93, so the square root below stays real, and each turn of 2.4 radians keeps
                // successive tufts from lining up. They reach 0.034 + 0.024 = 0.058, which is
                // 0.008 beyond the core.
                float up = 1f - ((i + 0.5f) / 7f);
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                m.Ball(Root + new Vector3(0f, -0.005f, -0.045f) + (new Vector3(cos * MathF.Sqrt(1f - (up * up)), up, sin * MathF.Sqrt(1f - (up * up))) * 0.034f), 0.024f);
            }
        });
        Tail("tail-fox", static m => Bushy(m, default, 1f, "#FFF6EC"));
        Tail("tail-fluffy", static m => Bushy(m, default, 0.85f, null));
        Tail("tail-fluffy-small", static m => Bushy(m, default, 0.60f, null));
        Tail("tail-fluffy-long", static m => Bushy(m, default, 1.25f, null));
        Tail("tail-kitsune", static m => Fan(m, 3));
        Tail("tail-nine", static m => Fan(m, 9));
        Tail("tail-dragon", Dragon);
        Tail("tail-scorpion", Scorpion);
        Tail("tail-comet", Comet);
        Tail("tail-peacock", Peacock);
        catalogue.AddSewn("mermaid-tail", static (m, cut) => Mermaid(m, cut, fins: true), hidesLegs: true);
        catalogue.AddSewn("naga-tail", static (m, cut) => Mermaid(m, cut, fins: false), hidesLegs: true);

        void Tail(string name, Action<Craft> make) => catalogue.AddWorn(name, "Hips", make, at: Root, more: static it => it.Add<TailSway>());
    }

    /// <summary>
    /// Positive back means behind the wearer, hence the minus sign. The size scales only the
    /// distance from Root, so callers scale thickness themselves where they want it.
    /// </summary>
    private static Vector3 At(float aside, float up, float back, float size) => Root + (new Vector3(aside, up, -back) * size);

    /// <summary>
    /// The first point ignores the size, which keeps the tail rooted inside the body at any length.
    /// The thickness stays the same as well, so a longer tail looks slimmer.
    /// </summary>
    private static void Curved(Craft m, float thick, float size, string? tip)
    {
        m.Dye().Limb(Vector3.UnitX,
            (At(0f, 0.01f, -0.02f, 1f), thick), (At(0f, -0.02f, 0.10f, size), thick), (At(0.03f, -0.03f, 0.21f, size), thick), (At(0.07f, 0.06f, 0.30f, size), thick),
            (At(0.08f, 0.20f, 0.31f, size), thick), (At(0.05f, 0.30f, 0.27f, size), thick * 0.95f), (At(0.02f, 0.345f, 0.23f, size), 0f));
        if (tip is not null)
        {
            // The tip is a second shape over the first, up to 1.10 times as thick, so that the
            // coat does not show through.
            m.Paint(tip).Limb(
                Vector3.UnitX, (At(0.056f, 0.285f, 0.277f, size), thick * 1.10f),
                (At(0.040f, 0.318f, 0.256f, size), thick * 1.08f), (At(0.018f, 0.350f, 0.228f, size), 0f));
        }
    }

    private static void Bushy(Craft m, Vector3 lean, float size, string? tip)
    {
        // The lean grows with part, from none at the root to full near the end, so leaning tails
        // still share one root.
        Vector3 On(float up, float back, float part) => At(0f, up, back, size) + (lean * part * size);
        m.Dye().Limb(Vector3.UnitX,
            (On(0.01f / size, -0.02f / size, 0f), 0.018f), (On(-0.015f, 0.09f, 0.15f), 0.034f * size),
            (On(0.005f, 0.19f, 0.35f), 0.064f * size), (On(0.10f, 0.275f, 0.6f), 0.078f * size),
            (On(0.225f, 0.305f, 0.85f), 0.062f * size), (On(0.285f, 0.292f, 0.97f), 0.040f * size),
            (On(tip is null ? 0.36f : 0.30f, tip is null ? 0.25f : 0.285f, tip is null ? 1.1f : 1f), 0f));
        if (tip is not null)
        {
            m.Paint(tip).Limb(
                Vector3.UnitX, (On(0.235f, 0.306f, 0.87f), 0.0620f * size), (On(0.29f, 0.290f, 0.98f), 0.054f * size),
                (On(0.345f, 0.262f, 1.07f), 0.027f * size), (On(0.392f, 0.230f, 1.14f), 0.003f), (On(0.394f, 0.229f, 1.14f), 0f));
        }
    }

    private static void Fan(Craft m, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Runs from -1 to 1 across the fan; with three tails it is -1, 0 and 1. A single tail
            // is handled apart, because 0 / 0 would give NaN.
            float side = count == 1 ? 0f : (i / (count - 1f) * 2f) - 1f;
            // The outer tails droop a little, and the cosine alternates between 1 and -1, which
            // sets neighbours at different depths so that they do not merge.
            Bushy(m, new Vector3(side * 0.34f, -MathF.Abs(side) * 0.10f, 0.030f * MathF.Cos(i * MathF.PI)), count > 4 ? 0.88f : 0.95f, "#FFF6EC");
        }
    }

    private static void Dragon(Craft m)
    {
        (Vector3 At, float Wide)[] path =
        [
            (At(0f, 0.01f, -0.02f, 1f), 0.046f), (At(0f, -0.06f, 0.09f, 1f), 0.050f), (At(0f, -0.16f, 0.20f, 1f), 0.044f), (At(0.02f, -0.22f, 0.33f, 1f), 0.034f),
            (At(0.06f, -0.20f, 0.46f, 1f), 0.022f), (At(0.10f, -0.11f, 0.55f, 1f), 0.010f), (At(0.115f, -0.06f, 0.58f, 1f), 0f),
        ];
        m.Dye().Limb(Vector3.UnitX, path);
        m.Paint("#FFE9A8");
        // The spikes skip both ends of the path, because the direction at a point is taken from
        // its two neighbours.
        for (int i = 1; i < 6; i++)
        {
            var (at, wide) = path[i];
            var way = Vector3.Normalize(path[i + 1].At - path[i - 1].At);
            // The cross product is at right angles to the tail but may point either way, so it is
            // flipped where needed to keep the spikes on the upper side.
            var up = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitX));
            up = up.Y < 0f ? -up : up;
            // Each spike starts inside the tail at 0.8 of its width and ends at 1.62. At width
            // 0.050 that is 0.040 to 0.081 from the middle, leaning 0.012 towards the tail's end.
            m.Limb(
                Vector3.UnitX, (at + (up * wide * 0.8f), 0.007f, 0.020f * (wide / 0.04f)),
                (at + (up * (wide + (0.60f * wide))) + (way * 0.012f), 0.002f, 0.004f), (at + (up * wide * 1.62f) + (way * 0.012f), 0f, 0f));
        }

        m.Dye(0.85f).Plate(path[^1].At, new(1f, 0f, 0.2f), 0.040f, 0.008f, Emblem.Heart);
    }

    private static void Scorpion(Craft m)
    {
        m.Dye().Ball(Root + new Vector3(0f, 0.004f, -0.020f), 0.036f).Dye(0.9f)
            .Ball(Root + new Vector3(0f, -0.008f, -0.080f), 0.040f).Dye(1f).Ball(Root + new Vector3(0f, -0.006f, -0.130f), 0.040f);
        for (int i = 0; i < 8; i++)
        {
            // The segments follow an ellipse from -0.9 to 2.04 radians, up behind the wearer and
            // forward again, while their radius shrinks from 0.038 to 0.0226.
            var (sin, cos) = MathF.SinCos(-0.9f + (i * 0.42f));
            m.Dye(i % 2 == 0 ? 1f : 0.9f).Ball(Root + new Vector3(0f, 0.165f + (sin * 0.205f), -0.06f - (cos * 0.175f)), new Vector3(0.038f - (i * 0.0022f)));
        }

        // The angle 2.46 is one more step, -0.9 + 8 * 0.42, so the sting begins where a ninth
        // segment would be. Change it together with the loop's start, step or count.
        var end = Root + new Vector3(0f, 0.165f + (0.205f * MathF.Sin(2.46f)), -0.06f - (0.175f * MathF.Cos(2.46f)));
        m.Paint("#454A60").Limb(
            Vector3.UnitX, (end, 0.022f), (end + new Vector3(0f, -0.020f, 0.034f), 0.013f),
            (end + new Vector3(0f, -0.062f, 0.045f), 0.002f), (end + new Vector3(0f, -0.064f, 0.045f), 0f));
    }

    private static void Comet(Craft m)
    {
        m.Dye().Limb(
            Vector3.UnitX, (At(0f, 0.01f, -0.02f, 1f), 0.012f), (At(0f, -0.02f, 0.12f, 1f), 0.020f),
            (At(0.04f, 0.03f, 0.25f, 1f), 0.024f), (At(0.08f, 0.16f, 0.33f, 1f), 0.022f), (At(0.07f, 0.28f, 0.33f, 1f), 0.016f));
        // The limb stops at width 0.016 without tapering to zero; the big star is placed over that
        // end.
        m.Plate(At(0.065f, 0.335f, 0.325f, 1f), new(0.3f, 0f, -1f), 0.062f, 0.016f, Emblem.Star);
        string[] colors = ["#F9C3CC", "#9AD3E8", "#FFE9A8"];
        for (int i = 0; i < 6; i++)
        {
            m.Paint(colors[i % 3]).Plate(At(0.012f * i, (i * i * 0.009f) - 0.05f, 0.09f + (i * 0.045f), 1f), new(1f, 0.1f, -0.4f), 0.015f, 0.006f, Emblem.Star);
        }
    }

    private static void Peacock(Craft m)
    {
        var away = Vector3.Normalize(new Vector3(0f, 0.25f, -1f));
        for (int i = 0; i < 9; i++)
        {
            // Nine feathers fan out from -1.2 to 1.2 radians, with the fifth upright in the
            // middle.
            var (sin, cos) = MathF.SinCos((i - 4) * 0.30f);
            var way = Vector3.Normalize(new Vector3(sin, cos * 0.95f, -0.62f));
            float length = 0.43f;
            // Every other feather starts 0.006 further back and is darker, so overlapping
            // neighbours stay distinct.
            var root = Root + new Vector3(0f, 0f, -0.015f - (i % 2 * 0.006f));
            m.Dye(i % 2 == 0 ? 1f : 0.88f).Leaf(
                away, (root, 0.008f, 0.005f), (root + (way * length * 0.5f), 0.030f, 0.005f),
                (root + (way * length * 0.85f), 0.052f, 0.006f), (root + (way * length), 0.012f, 0.003f));
            // The eye lies at 0.80 of the feather's length, near its widest part. The plate and
            // then the ball are each moved outwards by 0.004, so neither is buried in the layer
            // below.
            var eye = root + (way * length * 0.80f) + (away * 0.004f);
            m.Paint("#F2C14E").Plate(eye, away, 0.026f, 0.005f, Emblem.Drop);
            m.Paint("#2F4483").Ball(eye + (away * 0.004f), new Vector3(0.012f, 0.012f, 0.006f));
        }
    }

    private static void Mermaid(Craft m, Cut cut, bool fins)
    {
        var rings = new List<Ring>();
        for (int i = 0; i <= 8; i++)
        {
            float y = 0.585f - (i * 0.058f);
            // Rings run from height 0.585 down to 0.121; the top one is measured at 0.53, the
            // upper limit of the range used for legs.
            var leg = cut.LegHalfSize(Math.Clamp(y, 0.09f, 0.53f));
            float slim = BodyBones.Ramp(0.50f, 0.12f, y);
            // One ring encloses both legs: the leg's distance from the middle plus its half width,
            // and a margin. Going down, the width shrinks to about 0.52 of that, and the depth
            // only to about 0.88.
            float side = ((Cut.LegX + leg.X) * (1f - (slim * 0.48f))) + 0.008f;
            float deep = (leg.Y * (1f - (slim * 0.12f))) + 0.012f;
            rings.Add(new(new Vector3(0f, y, 0f), side, deep, deep, 2.2f));
        }

        // Repeats the top ring at the same height but 0.012 smaller, which turns the edge inwards
        // to the body instead of leaving it open. It copies the first ring, so it has to come
        // after the loop.
        rings.Insert(0, rings[0] with { Side = rings[0].Side - 0.012f, Front = rings[0].Front - 0.012f, Back = rings[0].Back - 0.012f });
        // The product of two cosines raises and sinks the skin by up to 0.003 in a pattern of
        // scales. Twelve is a whole number of waves around, so the pattern meets at the seam.
        m.Dye().Skin(new Loft([.. rings]) { Relief = static (around, along) => 0.0030f * MathF.Cos(along * 20f * MathF.Tau) * MathF.Cos(around * 12f * MathF.Tau) }, 48, 4f);
        if (fins)
        {
            // Starts at 0.135, above the lowest ring at 0.121, so the two parts overlap; the tail
            // then bends backwards to the fin.
            m.Dye().Limb(
                Vector3.UnitX, (new(0f, 0.135f, 0.004f), 0.060f), (new(0f, 0.085f, 0f), 0.064f), (new(0f, 0.055f, -0.075f), 0.052f),
                (new(0f, 0.046f, -0.165f), 0.040f), (new(0f, 0.056f, -0.245f), 0.028f), (new(0f, 0.090f, -0.305f), 0.020f), (new(0f, 0.100f, -0.320f), 0f));
            m.Both(static half =>
            {
                half.Dye(0.86f).Leaf(
                    Vector3.Normalize(new Vector3(0f, 0.45f, 1f)), (new(0.004f, 0.086f, -0.300f), 0.016f, 0.008f),
                    (new(0.075f, 0.165f, -0.345f), 0.056f, 0.008f), (new(0.160f, 0.225f, -0.375f), 0.046f, 0.006f),
                    (new(0.235f, 0.240f, -0.385f), 0.004f, 0.003f));
            });
        }
        else
        {
            // The naga's tail overlaps the skin in the same way, then sinks towards the ground
            // while it curls round to positive x.
            m.Dye().Limb(
                Vector3.UnitY, (new(0f, 0.135f, 0f), 0.060f), (new(0f, 0.064f, -0.015f), 0.060f),
                (new(0.05f, 0.052f, -0.12f), 0.052f), (new(0.17f, 0.042f, -0.19f), 0.042f), (new(0.29f, 0.034f, -0.13f), 0.032f),
                (new(0.33f, 0.026f, -0.01f), 0.020f), (new(0.28f, 0.022f, 0.08f), 0.004f), (new(0.275f, 0.022f, 0.083f), 0f));
        }

        // The tail follows the skirt's bones, because the bones of the hidden legs are shrunk.
        int right = HumanSkeleton.NumberOf("RightSkirtFront"), left = HumanSkeleton.NumberOf("LeftSkirtFront");
        // Above 0.59 the tail moves with the hips, below 0.48 with an even mix of both skirt
        // bones, which keeps it between them; at 0.535 the two count equally. Bound last, so that
        // fins and coils, which lie below 0.48, are included.
        m.Bind(p => BoneShare.Lerp(BoneShare.Of(HumanSkeleton.NumberOf("Hips")), BoneShare.Between(left, right, 0.5f), BodyBones.Ramp(0.59f, 0.48f, p.Y)));
    }
}
