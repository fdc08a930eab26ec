/*
 * Registers scarves, bows, a tie, necklaces and badges as sewn accessories, each modelled by a
 * callback that receives a Craft and the Cut of the wearer's clothes. Chest pieces take their
 * places from OnChest, which follows the depth of the body, while the loops round the neck use
 * fixed radii. The colour set by Dye or Paint stays in force for the shapes after it, so the order
 * of calls inside a builder matters. A ChestBowHeight above zero lifts the centre badge, the chest
 * ribbon and the front of the necklaces.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class NeckThings
{
    /// <summary>
    /// Added to a piece's usual lift; the centre badge, for example, goes from 0.007 to 0.033 above
    /// the body.
    /// </summary>
    private const float BowClearanceMetres = 0.026f;

    [CatalogueFamily("accessories-neck")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddSewn("scarf-front", static (m, cut) => Scarf(m, cut, ahead: true), behind: 0.035f);
        catalogue.AddSewn("scarf-back", static (m, cut) => Scarf(m, cut, ahead: false), behind: 0.050f);
        catalogue.AddSewn("scarf-round", static (m, _) => Wound(m), behind: 0.035f);
        catalogue.AddSewn("bow-tie", static (m, cut) => Bow(m, cut, 0.925f, 1f, ends: false));
        // The height must reach Bow unchanged, because Bow compares it with ChestBowHeight for
        // exact equality; the fallback 0.870 serves clothes whose value is not above zero.
        catalogue.AddSewn("chest-ribbon", static (m, cut) => Bow(m, cut, cut.ChestBowHeight > 0f ? cut.ChestBowHeight : 0.870f, 1.5f, ends: true));
        catalogue.AddSewn("long-tie", LongTie);
        catalogue.AddSewn("necklace-heart", static (m, cut) => Necklace(m, cut, static (m, at) => m.Dye().Plate(at, Vector3.UnitZ, 0.030f, 0.011f, Emblem.Heart)), gloss: 0.6f);
        catalogue.AddSewn("necklace-ankh", static (m, cut) => Necklace(m, cut, Ankh), gloss: 0.6f);
        catalogue.AddSewn("necklace-bell", Bell, gloss: 0.6f);
        foreach (var (name, x) in new[] { ("badge-center", 0f), ("badge-left", -0.055f), ("badge-right", 0.055f) })
        {
            catalogue.AddSewn(name, (m, cut) =>
            {
                var at = OnChest(cut, x, 0.850f, 0.007f + (x == 0f && cut.ChestBowHeight > 0f ? BowClearanceMetres : 0f));
                // The plate's facing turns outward with its distance from the middle, following
                // the curve of the chest: 0.055 * 3 gives 0.165 sideways to 1 ahead, about 9
                // degrees.
                m.Dye().Plate(at, new(x * 3f, 0f, 1f), 0.034f, 0.007f, Emblem.Star);
                m.Dye(0.8f).Ball(at + new Vector3(0f, 0f, 0.004f), new Vector3(0.009f, 0.009f, 0.004f));
            }, gloss: 0.6f);
        }
    }

    /// <summary>
    /// Treats the chest as an ellipse 0.16 wide to each side, so the depth shrinks towards the
    /// flanks: at x = 0.055 it is 0.94 of the half depth. The point starts 0.004 inside that
    /// outline, and Over then places it. Beyond 0.16 the square root gets a negative number and
    /// yields NaN.
    /// </summary>
    private static Vector3 OnChest(Cut cut, float x, float y, float above) =>
        cut.Body.Over(new Vector3(x, y, (cut.BodyHalfSize(y).Y * MathF.Sqrt(1f - MathF.Pow(x / 0.16f, 2f))) - 0.004f), above);

    /// <summary>
    /// Two closed loops, tilted in opposite senses so that they cross instead of lying parallel.
    /// The cosine term lowers the front by 0.008 and raises the back by as much. The path stops one
    /// step short of a full turn, so no point is doubled where the loop closes.
    /// </summary>
    private static void Wrap(Craft m)
    {
        foreach (var (height, wide, thick, tilt) in new[] { (0.962f, 0.071f, 0.0260f, 0.10f), (0.992f, 0.060f, 0.0235f, -0.16f) })
        {
            var path = new Vector3[24];
            for (int i = 0; i < path.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / path.Length);
                path[i] = new Vector3(sin * wide * 1.12f, height + (sin * tilt * 0.05f) - (cos * 0.008f), cos * wide);
            }

            m.Cord(thick, true, path);
        }
    }

    private static void Scarf(Craft m, Cut cut, bool ahead)
    {
        m.Dye();
        Wrap(m);
        // At the bottom the two hanging ends overlap between x = 0.034 and 0.060, so they need
        // different depths; the shade also serves as the mark for which one lies on top.
        foreach (var (x, low, shade) in new[] { (0.030f, 0.700f, 1f), (0.064f, 0.755f, 0.90f) })
        {
            m.Dye(shade);
            float side = ahead ? 1f : -1f;
            m.Sheet(4, 12, (u, v) =>
            {
                float y = 0.965f + ((low - 0.965f) * v);
                float wide = 0.022f + (0.008f * v);
                // The side flips the direction of u along with z, so a sheet on the back keeps the
                // same handedness, seen from outside, as one in front.
                float across = x + ((u - 0.5f) * 2f * wide * side);
                // The wave keeps the cloth from looking flat, and the unshaded end lies 0.007
                // further out than the shaded one.
                float depth = cut.BodyHalfSize(y).Y + 0.016f + (0.010f * MathF.Sin(v * 3f)) + (shade < 1f ? 0f : 0.007f);
                // Near the neck the body is shallow, so a floor of 0.070 carries the cloth over
                // the wrapped loops; the floor fades to nothing at the lower end.
                return new Vector3(across, y, MathF.Max(depth, 0.070f * (1f - v)) * side);
            }, 0.009f);
            // Five fringe threads at -0.025 to 0.025 from the middle stay within the end's half
            // width of 0.030, and start 0.004 above the hem so that no gap shows.
            for (int i = 0; i < 5; i++)
            {
                float across = x + ((i - 2) * 0.0125f);
                float z = (cut.BodyHalfSize(low).Y + 0.017f) * side;
                m.Cord(0.0032f, false, new(across, low + 0.004f, z), new(across, low - 0.024f, z + (0.002f * side)));
            }
        }
    }

    private static void Wound(Craft m)
    {
        m.Dye();
        Wrap(m);
        m.Dye(0.92f).Cord(0.024f, true, [.. Enumerable.Range(0, 24).Select(static i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            return new Vector3(sin * 0.096f, 0.950f + (cos * -0.022f), (cos * 0.082f) + 0.006f);
        })]);
        // Dropping X gives left and right the same bone shares at equal height and depth, and the
        // floor at 0.93 makes the low front move with the height above it.
        m.Bind(static p => BodyBones.Trunk(new Vector3(0f, MathF.Max(p.Y, 0.93f), p.Z)));
    }

    /// <summary>
    /// The size scales offsets and thicknesses together, but not the height or the lift off the
    /// chest. Only the half at positive x is described, and Both supplies the pair; the knot comes
    /// last and covers the seam.
    /// </summary>
    private static void Bow(Craft m, Cut cut, float height, float size, bool ends)
    {
        var at = OnChest(cut, 0f, height, 0.011f + (height == cut.ChestBowHeight ? BowClearanceMetres : 0f));
        m.Both(half =>
        {
            Vector3 At(float x, float y, float z) => at + (new Vector3(x, y, z) * size);
            half.Dye().Leaf(
                Vector3.UnitZ, (At(0f, 0f, 0f), 0.007f * size, 0.008f * size), (At(0.020f, 0.002f, 0.002f), 0.014f * size, 0.010f * size),
                (At(0.042f, 0.003f, -0.002f), 0.019f * size, 0.008f * size), (At(0.050f, 0.002f, -0.004f), 0.012f * size, 0.003f * size));
            if (ends)
            {
                half.Dye(0.9f).Leaf(
                    Vector3.UnitZ, (At(0f, -0.004f, -0.002f), 0.006f * size, 0.005f * size),
                    (At(0.014f, -0.030f, -0.001f), 0.010f * size, 0.004f * size), (At(0.024f, -0.062f, -0.002f), 0.014f * size, 0.003f * size));
            }
        });
        m.Dye(0.82f).Ball(at + new Vector3(0f, 0f, 0.005f * size), new Vector3(0.009f, 0.011f, 0.008f) * size);
    }

    private static void LongTie(Craft m, Cut cut)
    {
        m.Dye(0.85f).Limb(Vector3.UnitZ, (OnChest(cut, 0f, 0.952f, 0.007f), 0.015f, 0.008f), (OnChest(cut, 0f, 0.928f, 0.007f), 0.010f, 0.008f));
        m.Dye().Sheet(6, 12, (u, v) =>
        {
            // Past v = 0.88 the side edges rise and form a point: at v = 1 they are raised by 0.5
            // * 0.12 * 0.40 = 0.024, while the middle stays at 0.705.
            float y = 0.930f - (v * 0.225f) + (v > 0.88f ? MathF.Abs(u - 0.5f) * (v - 0.88f) * 0.40f : 0f);
            return OnChest(cut, (u - 0.5f) * 2f * (0.009f + (0.015f * v)), y, 0.011f);
        }, 0.005f);
    }

    private static void Necklace(Craft m, Cut cut, Action<Craft, Vector3> pendant)
    {
        // The odd count puts a point exactly in front: index 15 has angle 0 and carries the
        // pendant. The first and last points meet behind the neck, so the cord can stay open.
        var chain = new Vector3[31];
        for (int i = 0; i < chain.Length; i++)
        {
            float side = (i / (chain.Length - 1f) * 2f) - 1f;
            var (sin, cos) = MathF.SinCos(side * MathF.PI);
            // The lift over a bow is full where the cosine is at least 0.625 and fades to zero at
            // the sides, so the back of the chain stays close to the neck.
            float above = 0.005f + (cut.ChestBowHeight > 0f ? BowClearanceMetres * Math.Clamp(cos * 1.6f, 0f, 1f) : 0f);
            chain[i] = cut.Body.Over(new Vector3(sin * 0.062f, 0.945f - ((1f + cos) * 0.042f), cos > 0f ? 0.060f + (cos * 0.020f) : cos * 0.052f), above);
        }

        m.Paint("#F2D27A").Cord(0.0032f, false, chain);
        // The chain's paint is still in force here, so a pendant has to set its own colour.
        pendant(m, chain[chain.Length / 2] + new Vector3(0f, -0.014f, 0.004f));
    }

    private static void Ankh(Craft m, Vector3 at)
    {
        m.Dye().Hoop(at + new Vector3(0f, 0.004f, 0f), Vector3.UnitZ, 0.012f, 0.0045f);
        m.Cord(0.005f, false, at + new Vector3(-0.019f, -0.012f, 0f), at + new Vector3(0.019f, -0.012f, 0f));
        // The stem starts above the lowest point of the ring's centre line, 0.004 - 0.012 =
        // -0.008, so the two overlap without a gap.
        m.Cord(0.005f, false, at + new Vector3(0f, -0.006f, 0f), at + new Vector3(0f, -0.046f, 0f));
    }

    private static void Bell(Craft m, Cut cut)
    {
        m.Dye().Hoop(new(0f, 0.986f, 0.002f), Vector3.UnitY, 0.050f, 0.0075f);
        var at = OnChest(cut, 0f, 0.955f, 0.018f);
        m.Paint("#F2C14E").Ball(at, 0.024f);
        // The slit's points lie about 0.0243 to 0.0245 from the bell's centre, just outside its
        // radius of 0.024; moved inwards, the line would sink into the ball.
        m.Paint("#8A5A3C").Cord(0.0022f, false, at + new Vector3(-0.0172f, -0.006f, 0.0160f), at + new Vector3(0f, -0.007f, 0.0235f), at + new Vector3(0.0172f, -0.006f, 0.0160f));
        m.Ball(at + new Vector3(0f, -0.013f, 0.0200f), 0.0046f);
        m.Bind(static p => BodyBones.Trunk(p with { X = 0f }));
    }
}
