/*
 * Builds things fitted to the dressed body: armbands, scarves, bangles, socks and boots for either
 * side, and belts. Makers ask the Cut for half widths of sleeve, body or leg so that a piece
 * follows the garment. Arm pieces find their places through Around and Outside, measured down the
 * right arm from the shoulder. Sides registers each limb piece twice and mirrors the right one for
 * the left, so those makers work only on the right.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class LimbThings
{
    [CatalogueFamily("accessories-limbs")]
    public static void AddTo(Catalogue catalogue)
    {
        Sides("armband", static (m, cut) => OnSleeve(m, cut, 0.060f, 0.102f, 0.005f));
        Sides("armband-star", static (m, cut) =>
        {
            OnSleeve(m, cut, 0.060f, 0.102f, 0.005f);
            // 0.081 is the middle of the 0.060 to 0.102 band, and 0.010 lifts the star clear of
            // the band's 0.005 thickness.
            var (at, out_) = Outside(cut, 0.081f, 0.010f);
            m.Paint("#FFFDF7").Plate(at, out_, 0.017f, 0.004f, Emblem.Star);
        });
        Sides("armband-ghost", static (m, cut) =>
        {
            OnSleeve(m, cut, 0.060f, 0.102f, 0.005f);
            var (at, out_) = Outside(cut, 0.081f, 0.008f);
            // Perpendicular to both the outward direction and the arm, to set the eyes side by
            // side. Their centres are about 0.0157 from the ball's centre, just under its 0.0165
            // radius, so they break through its surface.
            var aside = Vector3.Normalize(Vector3.Cross(out_, BodyBones.RightArmDirection)) * 0.006f;
            m.Paint("#8E9BD0").Ball(at, 0.0165f);
            m.Paint("#2D2C3A").Ball(at + (out_ * 0.0145f) + aside, 0.0036f);
            m.Ball(at + (out_ * 0.0145f) - aside, 0.0036f);
        });
        Sides("armband-leaves", static (m, cut) =>
        {
            for (int i = 0; i < 9; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
                var (at, out_) = Around(cut, 0.080f, sin, cos, 0.007f);
                // The leaf starts 0.018 further down the arm and points back towards the shoulder,
                // its tip lifted 0.006.
                m.Dye(i % 2 == 0 ? 1f : 0.86f).Leaf(
                    out_, (at + (BodyBones.RightArmDirection * 0.018f), 0.004f, 0.003f), (at, 0.012f, 0.004f),
                    (at - (BodyBones.RightArmDirection * 0.024f) + (out_ * 0.006f), 0.002f, 0.002f));
            }
        });
        Sides("arm-scarf", static (m, cut) => Tied(m, cut, 0.095f, 1f));
        Sides("arm-scarf-long", static (m, cut) => Tied(m, cut, 0.150f, 1f));
        Sides("arm-scarf-double", static (m, cut) =>
        {
            Tied(m, cut, 0.090f, 0.88f);
            OnSleeve(m.Dye(), cut, 0.108f, 0.124f, 0.007f);
        });
        Sides("bangle", static (m, cut) => Wrist(m.Dye(), cut, 0.255f, 0.0058f), gloss: 0.7f);
        Sides("bangle-beads", static (m, cut) =>
        {
            for (int i = 0; i < 12; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12f);
                m.Dye(i % 3 == 0 ? 0.75f : 1f).Ball(Around(cut, 0.256f, sin, cos, 0.006f).At, 0.0100f);
            }
        }, gloss: 0.5f);
        Sides("bangle-watch", static (m, cut) =>
        {
            OnSleeve(m.Dye(), cut, 0.247f, 0.264f, 0.004f);
            var (at, out_) = Outside(cut, 0.2555f, 0.008f);
            // Normalising puts each corner of the outline on the unit circle, which turns the
            // emblem into a round watch face.
            m.Paint("#C9CEDB").Plate(at, out_, 0.018f, 0.007f, [.. Emblem.Snow.Select(Vector2.Normalize)]);
            m.Paint("#FFFDF7").Ball(at + (out_ * 0.005f), new Vector3(0.012f, 0.012f, 0.005f), new(0f, 90f, 0f));
        }, gloss: 0.5f);
        Sides("loose-sock", static (m, cut) => Sock(m, cut, striped: false));
        Sides("loose-sock-striped", static (m, cut) => Sock(m, cut, striped: true));
        Sides("boot", Boot, gloss: 0.35f);
        catalogue.AddSewn("belt", static (m, cut) =>
        {
            Belt(m.Dye(), cut, 0.655f, 0.637f);
            m.Paint("#F2C14E").Plate(Front(cut, 0f, 0.646f, 0.010f), Vector3.UnitZ, 0.018f, 0.004f, [new(-1f, 0.8f), new(1f, 0.8f), new(1f, -0.8f), new(-1f, -0.8f)]);
        }, gloss: 0.2f);
        catalogue.AddSewn("belt-pouch", static (m, cut) =>
        {
            Belt(m.Dye(), cut, 0.653f, 0.639f);
            var at = Front(cut, -0.070f, 0.632f, 0.022f);
            m.Dye(0.9f).Ball(at, new Vector3(0.036f, 0.030f, 0.022f), new(0f, -24f, 0f));
            m.Dye(0.78f).Ball(at + new Vector3(-0.002f, 0.012f, 0.004f), new Vector3(0.037f, 0.018f, 0.022f), new(0f, -24f, 0f));
            m.Paint("#F2C14E").Ball(at + new Vector3(-0.010f, 0.002f, 0.024f), 0.005f);
        });
        catalogue.AddSewn("belt-sash", static (m, cut) =>
        {
            Belt(m.Dye(), cut, 0.672f, 0.628f);
            // Negative z is the rear, so this lies just behind the back at belt height; bow, tails
            // and knot are placed from it and move with the body's depth.
            float back = -cut.BodyHalfSize(0.65f).Y - 0.016f;
            m.Both(half =>
            {
                half.Dye(0.95f).Leaf(
                    -Vector3.UnitZ, (new(0f, 0.650f, back), 0.014f, 0.012f), (new(0.040f, 0.660f, back - 0.006f), 0.030f, 0.016f),
                    (new(0.082f, 0.662f, back), 0.034f, 0.012f), (new(0.092f, 0.660f, back + 0.004f), 0.020f, 0.004f));
                half.Dye(0.88f).Leaf(
                    -Vector3.UnitZ, (new(0.004f, 0.640f, back), 0.012f, 0.006f),
                    (new(0.026f, 0.560f, back - 0.035f), 0.022f, 0.005f), (new(0.044f, 0.470f, back - 0.065f), 0.026f, 0.003f));
            });
            m.Dye(0.8f).Ball(new(0f, 0.652f, back - 0.010f), new Vector3(0.017f, 0.020f, 0.014f));
        }, behind: 0.02f);

        void Sides(string name, Action<Craft, Cut> right, float gloss = 0f)
        {
            // Names starting with a or bangle bind to the arm and the rest to the leg, so an arm
            // piece named otherwise would follow the leg. An empty name throws at name[0].
            var bones = name[0] is 'a' ? BodyBones.Arm : name.StartsWith("bangle", StringComparison.Ordinal) ? BodyBones.Arm : (Func<Vector3, BoneShare>)BodyBones.Leg;
            catalogue.AddSewn(name + "-right", (m, cut) => Make(m, cut).Bind(bones), gloss: gloss);
            // Bind comes after Mirrored because bone shares are chosen by position; bound earlier,
            // the left piece would be judged by places on the right limb.
            catalogue.AddSewn(name + "-left", (m, cut) => m.Add(Make(new Craft(), cut).Mirrored()).Bind(bones), gloss: gloss);

            Craft Make(Craft m, Cut cut)
            {
                right(m, cut);
                return m;
            }
        }
    }

    /// <summary>A place on the right sleeve, <paramref name="down"/> metres from the shoulder.</summary>
    internal static (Vector3 At, Vector3 Out) Around(Cut cut, float down, float sin, float cos, float above)
    {
        // sin 0 with cos 1 gives the front. across is perpendicular to z, so out_ has unit length
        // when sin and cos belong to one angle, and above is then a true distance.
        var across = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, BodyBones.RightArmDirection));
        var out_ = (across * sin) + (Vector3.UnitZ * cos);
        var middle = BodyBones.Shoulder + (BodyBones.RightArmDirection * down);
        return (middle + (out_ * (cut.SleeveHalfWidth(down) + above)), out_);
    }

    internal static (Vector3 At, Vector3 Out) Outside(Cut cut, float down, float above)
    {
        // The cross product may point to either side, so the one with positive x is chosen.
        var one = Around(cut, down, 1f, 0f, above);
        return one.Out.X > 0f ? one : Around(cut, down, -1f, 0f, above);
    }

    /// <summary>
    /// The cord's centre is 0.8 of its thickness off the sleeve, so it sinks in slightly and leaves
    /// no gap.
    /// </summary>
    private static void Wrist(Craft m, Cut cut, float down, float thick) =>
        m.Cord(thick, true, [.. Enumerable.Range(0, 20).Select(i => Around(cut, down, MathF.Sin(i * MathF.Tau / 20f), MathF.Cos(i * MathF.Tau / 20f), thick * 0.8f).At)]);

    internal static void OnSleeve(Craft m, Cut cut, float from, float to, float thick)
    {
        Ring At(float down, float more) => Ring.Across(BodyBones.Shoulder + (BodyBones.RightArmDirection * down), BodyBones.RightArmDirection, cut.SleeveHalfWidth(down) + more, cut.SleeveHalfWidth(down) + more);
        // The first and last rings lie 0.003 under the sleeve, which hides the band's open edges;
        // Belt does the same on the body.
        m.Skin(new Loft(At(from + 0.001f, -0.003f), At(from, thick * 0.8f), At(from + 0.003f, thick), At(to - 0.003f, thick), At(to, thick * 0.8f), At(to - 0.001f, -0.003f)), 14);
    }

    private static void Tied(Craft m, Cut cut, float length, float shade)
    {
        OnSleeve(m.Dye(shade), cut, 0.070f, 0.092f, 0.007f);
        var (knot, out_) = Outside(cut, 0.081f, 0.012f);
        m.Dye(shade * 0.85f).Ball(knot, 0.011f);
        // Unequal slants keep the two ends from hanging as one, and normalising makes both exactly
        // length long.
        foreach (float aside in new[] { -0.22f, 0.30f })
        {
            var way = Vector3.Normalize(new Vector3(0.22f, -1f, aside));
            m.Dye(shade).Leaf(out_, (knot, 0.007f, 0.004f), (knot + (way * length * 0.5f), 0.013f, 0.003f), (knot + (way * length), 0.015f, 0.002f));
        }
    }

    private static Vector3 Front(Cut cut, float x, float y, float above)
    {
        var size = cut.BodyHalfSize(y);
        // Treats the body as an ellipse: halfway to the side gives sqrt(0.75), about 0.87 of the
        // depth. Past the side, Max stops the root of a negative number from giving NaN, and only
        // above remains.
        return new Vector3(x, y, (size.Y * MathF.Sqrt(MathF.Max(0f, 1f - MathF.Pow(x / size.X, 2f)))) + above);
    }

    private static void Belt(Craft m, Cut cut, float top, float low)
    {
        Ring At(float y, float more) => Ring.Flat(y, cut.BodyHalfSize(y).X + more, cut.BodyHalfSize(y).Y + more, 0f, 2.2f);
        m.Skin(new Loft(At(top - 0.002f, -0.003f), At(top, 0.005f), At(top - 0.003f, 0.007f), At(low + 0.003f, 0.007f), At(low, 0.005f), At(low + 0.002f, -0.003f)), 36);
    }

    private static void Sock(Craft m, Cut cut, bool striped)
    {
        const int Folds = 5;
        Ring At(float y, float more)
        {
            // Leg sizes are read only between 0.09 and 0.5, so the rings at 0.076 and 0.078 keep
            // their own height but use the size at 0.09.
            var leg = cut.LegHalfSize(Math.Clamp(y, 0.09f, 0.5f));
            return new(new Vector3(Cut.LegX, y, 0.002f), leg.X + more, leg.Y + more, leg.Y + more);
        }

        // Relief makes five folds. sin(pi * along) fades them out at both ends, and the around
        // term bends them into waves that still meet after a full turn.
        m.Dye()
            .Skin(new Loft(At(0.236f, -0.002f), At(0.238f, 0.007f), At(
                0.228f, 0.010f), At(0.190f, 0.009f), At(0.150f, 0.013f), At(0.115f, 0.020f), At(0.090f, 0.022f), At(0.076f, 0.014f), At(0.078f, -0.002f))
            {
                Relief = static (around, along) => 0.0045f * MathF.Sin(MathF.PI * along) * MathF.Sin((along * Folds * MathF.Tau) + (1.2f * MathF.Sin(around * MathF.Tau))),
            }, 24, 5f);
        if (striped)
        {
            foreach (float y in new[] { 0.222f, 0.200f, 0.178f })
            {
                // 0.0145 is the sock's offset here, about 0.010, plus its 0.0045 relief, so the
                // folds do not swallow the stripes.
                m.Paint("#FFFDF7").Skin(new Loft(At(y, -0.002f), At(y, 0.0145f), At(y - 0.009f, 0.0145f), At(y - 0.009f, -0.002f)), 24);
            }
        }
    }

    private static void Boot(Craft m, Cut cut)
    {
        Ring Shaft(float y, float more)
        {
            var leg = cut.LegHalfSize(Math.Clamp(y, 0.09f, 0.5f));
            // The minimum sizes keep the shaft near the width of the foot on thin legs, since Foot
            // takes nothing from the cut.
            return new(new Vector3(Cut.LegX, y, 0f), MathF.Max(leg.X, 0.040f) + more, MathF.Max(leg.Y, 0.042f) + more, MathF.Max(leg.Y, 0.042f) + more);
        }

        Ring Foot(float y, float side, float front, float back) => new(new Vector3(Cut.LegX, y, 0f), side, front, back, 2.15f);
        m.Dye().Skin(new Loft(
            Shaft(0.225f, -0.004f), Shaft(0.232f, 0.004f), Shaft(0.230f, 0.009f), Shaft(0.170f, 0.007f),
            Shaft(0.115f, 0.006f), Foot(0.084f, 0.0485f, 0.064f, 0.050f), Foot(0.064f, 0.0515f, 0.090f, 0.052f),
            Foot(0.042f, 0.0550f, 0.111f, 0.055f), Foot(0.018f, 0.0560f, 0.117f, 0.056f), Foot(0.016f, 0f, 0f, 0f)), 24);
        // The sole is 0.0590 wide against the boot's 0.0560, so it shows as a rim, and it stops at
        // 0.0006, just above y 0.
        m.Dye(0.62f)
            .Skin(new Loft(
                Foot(0.020f, 0.050f, 0.108f, 0.050f), Foot(0.019f, 0.0590f, 0.121f, 0.059f),
                Foot(0.002f, 0.0585f, 0.120f, 0.058f), Foot(0.0006f, 0.054f, 0.112f, 0.054f), Foot(0.0006f, 0f, 0f, 0f)), 24);
        m.Dye(0.82f).Skin(new Loft(Shaft(0.233f, 0.002f), Shaft(0.231f, 0.0125f), Shaft(0.213f, 0.0120f), Shaft(0.211f, 0.004f)), 24);
    }
}
