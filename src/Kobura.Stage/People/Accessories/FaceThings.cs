/*
 * Models things worn on or before the face, and a few masks for the head. AddTo ties catalogue
 * names to builders that fill a Craft. Parts that follow the skin take their places from OnFace,
 * bands around the head from OnHair.OnBody, and free parts use plain body coordinates. Festival
 * masks have a frame of their own at the right temple, given by AtTemple and used through OnMask.
 * One-sided pieces are modelled on the right and mirrored for the left.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class FaceThings
{
    /// <summary>
    /// With EyeY, the centre of the right eye in body metres. Patch, goggles, star glasses and
    /// scouter are all placed from it; left sides come from mirroring X.
    /// </summary>
    private const float EyeX = 0.070f;

    private const float EyeY = 1.158f;

    [CatalogueFamily("accessories-face")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddOnFace("whiskers", Whiskers, isHair: true);
        catalogue.AddWorn("eyepatch-right", "Head", static m => Patch(m));
        // The patch is built in a fresh Craft because Mirrored returns a copy and leaves its
        // source as it was. Building it in m would keep the right patch too.
        catalogue.AddWorn("eyepatch-left", "Head", static m => m.Add(Patch(new Craft()).Mirrored()));
        catalogue.AddOnFace("lollipop", Lollipop, gloss: 0.6f);
        catalogue.AddOnFace("lollipop-star", static m => Stick(m).Dye().Plate(new(0.052f, 1.066f, 0.212f), new(0.25f, 0f, 1f), 0.030f, 0.010f, Emblem.Star), gloss: 0.6f);
        catalogue.AddOnFace("lollipop-heart", static m => Stick(m).Dye().Plate(new(0.052f, 1.066f, 0.212f), new(0.25f, 0f, 1f), 0.027f, 0.011f, Emblem.Heart), gloss: 0.6f);
        catalogue.AddWorn("mask-fox", "Head", static m => Festival(m, "#DB4A48", pointed: true));
        catalogue.AddWorn("mask-cat", "Head", static m => Festival(m, "#4F82D8", pointed: false));
        catalogue.AddWorn("mask-rabbit", "Head", Rabbit);
        catalogue.AddOnFace("mask-cloth", static m => Cloth(m, mouth: false));
        catalogue.AddOnFace("mask-cloth-smile", static m => Cloth(m, mouth: true));
        catalogue.AddOnFace("mask-bandana", Bandana);
        catalogue.AddOnFace("mask-breather", Breather);
        catalogue.AddOnFace("mask-beak", Beak);
        catalogue.AddWorn("mask-horse", "Head", Horse, coversCrown: true);
        catalogue.AddWorn("glasses-stars", "Head", Stars, gloss: 0.6f);
        catalogue.AddWorn("scouter-left", "Head", static m => m.Add(Scouter(new Craft()).Mirrored()), gloss: 0.6f);
        catalogue.AddWorn("scouter-right", "Head", static m => Scouter(m), gloss: 0.6f);
        catalogue.AddWorn("scouter-both", "Head", static m => m.Both(static s => Scouter(s)), gloss: 0.6f);
    }

    /// <param name="before">Metres in front of the skin.</param>
    private static Vector3 OnFace(float x, float y, float before)
    {
        // Only the horizontal part of the outward direction is used, and it is not stretched back
        // to full length, so heights stay as asked but sloping skin gets a smaller gap. With a
        // direction of (0, 0.6, 0.8), a distance of 0.010 moves the point 0.008 forward.
        var (place, out_) = Head.FaceAt(x, y);
        return place + (out_ with { Y = 0f } * before);
    }

    private static void Whiskers(Craft m) => m.Both(static side =>
    {
        for (int i = 0; i < 3; i++)
        {
            // Gives -0.018, 0 and 0.018 for the top, middle and bottom whisker. The factor on it
            // grows from 1 to 2.7 along the cord, so the whiskers fan out to almost 0.049 above
            // and below the middle one. The first two points follow the skin, the last two stand
            // free.
            float drop = (i - 1) * 0.018f;
            side.Dye().Cord(
                0.0026f, false, OnFace(0.098f, 1.108f - drop, 0.006f), OnFace(0.128f, 1.112f - (drop * 1.5f), 0.010f),
                new(0.196f, 1.122f - (drop * 2.2f), 0.098f), new(0.232f, 1.122f - (drop * 2.7f), 0.082f));
        }
    });

    private static Craft Patch(Craft m)
    {
        // The plate is turned about 20 degrees to the right, as the face curves away at the eye.
        var (middle, out_) = (OnFace(EyeX, EyeY, 0.014f), Vector3.Normalize(new Vector3(0.36f, 0f, 1f)));
        m.Dye().Plate(middle, out_, 0.052f, 0.009f, Emblem.Drop);
        var band = new Vector3[30];
        for (int i = 0; i < band.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / band.Length);
            // The first argument falls from 0.483 to -0.483, so half of the band uses negative
            // values. The band hangs aslant: a quarter of the way round it is at 1.235 - 0.056 =
            // 1.179, and at three quarters at 1.291.
            band[i] = OnHair.OnBody(0.5f - ((i + 0.5f) / band.Length), 1.235f - (sin * 0.080f * (0.7f + (0.3f * cos))), 0.009f).Place;
        }

        return m.Dye(0.9f).Cord(0.0055f, true, band);
    }

    /// <summary>
    /// Ends 4 mm behind the centre of the sweet at (0.052, 1.066, 0.212), so the stick's end is
    /// hidden inside. That centre is repeated in the round, star and heart lollipops; move them
    /// together with this point.
    /// </summary>
    private static Craft Stick(Craft m) => m.Paint("#FFFDF7").Cord(0.0035f, false, OnFace(0.014f, 1.078f, 0.001f), new(0.050f, 1.066f, 0.208f));

    private static void Lollipop(Craft m)
    {
        // The turn of 14 degrees matches the direction (0.25, 0, 1) that the star and heart face.
        Stick(m).Dye().Ball(new(0.052f, 1.066f, 0.212f), new Vector3(0.026f, 0.026f, 0.012f), new(0f, 14f, 0f));
        var winding = new Vector3[28];
        for (int i = 0; i < winding.Length; i++)
        {
            float t = i / (winding.Length - 1f);
            var (sin, cos) = MathF.SinCos(t * 2.2f * MathF.Tau);
            // A flat spiral laid on the sweet: z starts at 0.0125, just over its half thickness of
            // 0.012, and sinks by 0.006 towards the rim. The cosine term follows the turn of 14
            // degrees, as 0.021 times its tangent is about 0.005.
            winding[i] = new Vector3(0.052f, 1.066f, 0.212f) + new Vector3(cos * t * 0.021f, sin * t * 0.021f, 0.0125f - (t * t * 0.006f) - (cos * t * 0.005f));
        }

        m.Paint("#FFFDF7").Cord(0.0028f, false, winding);
    }

    /// <summary>Festival masks are worn at the side of the head, so that the face stays free.</summary>
    private static (Vector3 Middle, Vector3 Out, Vector3 Side) AtTemple()
    {
        var out_ = Vector3.Normalize(new Vector3(0.58f, 0.36f, 0.74f));
        return (new Vector3(0.122f, 1.352f, 0.142f), out_, Vector3.Normalize(Vector3.Cross(Vector3.UnitY, out_)));
    }

    /// <summary>
    /// Turns mask coordinates into body coordinates: x runs sideways, y up within the mask's plane,
    /// and out_ away from the head. The square bends the mask around the head; at x = 0.066 a point
    /// lies 0.013 further back than at the middle.
    /// </summary>
    private static Vector3 OnMask(float x, float y, float out_)
    {
        var (middle, away, side) = AtTemple();
        return middle + (side * x) + (Vector3.Cross(away, side) * y) + (away * (out_ - (x * x * 3f)));
    }

    /// <summary>
    /// The white base and red band that the fox, cat and rabbit masks share. Both are painted, so
    /// the wearer's colour shows only in the details added later.
    /// </summary>
    private static void Face(Craft m)
    {
        var away = AtTemple().Out;
        m.Paint("#FFFDF7").Limb(away,
            (OnMask(0f, 0.088f, 0f), 0.040f, 0.014f), (OnMask(0f, 0.060f, 0.006f), 0.078f, 0.022f), (OnMask(0f, 0f, 0.008f), 0.086f, 0.028f),
            (OnMask(0f, -0.048f, 0.006f), 0.058f, 0.026f), (OnMask(0f, -0.090f, 0f), 0.014f, 0.014f));
        var band = new Vector3[26];
        for (int i = 0; i < band.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / band.Length);
            // The band rises from 1.303 at its first point to 1.333 halfway round.
            band[i] = OnHair.OnBody(i / (float)band.Length, 1.318f - (cos * 0.015f), 0.010f).Place;
        }

        m.Paint("#DB4A48").Cord(0.005f, true, band);
    }

    private static void Festival(Craft m, string lines, bool pointed)
    {
        Face(m);
        var away = AtTemple().Out;
        // Craft.Both can't be used here: it mirrors across the middle of the body, while the mask
        // is symmetrical about its own middle at the temple. So the sign goes into the mask's x
        // instead.
        foreach (float side in new[] { 1f, -1f })
        {
            // The pointed form only raises the ear tips, from 0.111 to 0.128; all else is the same
            // for fox and cat.
            m.Paint("#FFFDF7").Limb(
                away, (OnMask(side * 0.048f, 0.060f, 0.004f), 0.032f, 0.010f), (OnMask(side * 0.066f, pointed ? 0.125f : 0.108f, 0f), 0.006f, 0.005f),
                (OnMask(side * 0.067f, pointed ? 0.128f : 0.111f, 0f), 0f, 0f));
            m.Dye().Limb(away, (OnMask(side * 0.050f, 0.070f, 0.012f), 0.016f, 0.006f), (OnMask(side * 0.062f, pointed ? 0.106f : 0.094f, 0.007f), 0.003f, 0.003f));
            // At the middle the mask's surface is 0.036 out, its centre at 0.008 plus a half depth
            // of 0.028. Features are placed close to that and a little less towards the sides;
            // smaller values would sink them into the mask.
            m.Paint("#2D2C3A").Limb(
                away, (OnMask(side * 0.016f, 0.010f, 0.036f), 0.002f, 0.003f),
                (OnMask(side * 0.034f, 0.020f, 0.035f), 0.007f, 0.004f), (OnMask(side * 0.056f, 0.032f, 0.032f), 0.002f, 0.003f));
            m.Dye().Limb(
                away, (OnMask(side * 0.030f, -0.030f, 0.032f), 0.002f, 0.003f),
                (OnMask(side * 0.048f, -0.022f, 0.030f), 0.005f, 0.003f), (OnMask(side * 0.066f, -0.012f, 0.026f), 0.002f, 0.003f));
        }

        m.Paint(lines).Ball(OnMask(0f, 0.052f, 0.030f), 0.010f);
        m.Paint("#2D2C3A").Ball(OnMask(0f, -0.040f, 0.036f), 0.008f);
    }

    private static void Rabbit(Craft m)
    {
        Face(m);
        var away = AtTemple().Out;
        foreach (float side in new[] { 1f, -1f })
        {
            // The foot at y = 0.070 lies within the base, which reaches 0.088, so no gap shows
            // under the ear.
            m.Paint("#FFFDF7").Limb(
                away, (OnMask(side * 0.028f, 0.070f, 0.002f), 0.018f, 0.009f),
                (OnMask(side * 0.036f, 0.130f, 0f), 0.020f, 0.008f), (OnMask(side * 0.042f, 0.180f, -0.004f), 0f, 0f));
            m.Dye().Limb(
                away, (OnMask(side * 0.029f, 0.088f, 0.010f), 0.008f, 0.004f),
                (OnMask(side * 0.036f, 0.130f, 0.007f), 0.010f, 0.004f), (OnMask(side * 0.040f, 0.162f, 0.003f), 0f, 0f));
            m.Paint("#DB4A48").Ball(OnMask(side * 0.034f, 0.014f, 0.034f), new Vector3(0.009f, 0.012f, 0.009f));
            m.Dye().Ball(OnMask(side * 0.050f, -0.020f, 0.024f), 0.013f);
        }

        m.Paint("#F08CA0").Ball(OnMask(0f, -0.020f, 0.037f), 0.007f);
    }

    /// <summary>
    /// Lays a cloth over the nose, mouth and cheeks in the Craft's current colour, so Dye or Paint
    /// must be called first. The heights are those of the upper and lower edge at the middle,
    /// before the rise over the nose is added.
    /// </summary>
    private static void CoverLowerFace(Craft m, float high, float low, float before)
    {
        m.Sheet(16, 8, (u, v) =>
        {
            // X grows with u because Sheet expects u to lead left as seen from outside, which is
            // the wearer's right. Reversing it would turn the cloth inside out.
            float x = (u - 0.5f) * 0.250f;

            // The second term spreads the edges towards the ears: at x = 0.125 the top is 0.006
            // higher and the bottom as much lower. The last term shapes the upper edge near the
            // middle and fades to nothing at the lower one.
            float y = high + ((low - high) * v) + (MathF.Abs(x) * (0.5f - v) * 0.10f) + (0.021f * (1f - v) * BodyBones.Ramp(0.045f, 0.008f, MathF.Abs(x)));
            // The cloth is slightly wider than the range looked up on the face, so the outermost
            // columns use the skin at 0.118.
            var place = OnFace(Math.Clamp(x, -0.118f, 0.118f), y, 0f);
            // The gap to the skin is widest in the middle and narrows to about a quarter at the
            // sides, as the cosine of 1.3 is 0.27: 0.016 becomes 0.0043, still above the thickness
            // of 0.004.
            return place + new Vector3(0f, 0f, before * MathF.Cos((u - 0.5f) * 2.6f)) + new Vector3(x * 0.05f, 0f, 0f);
        }, 0.004f);
    }

    private static void Cloth(Craft m, bool mouth)
    {
        m.Dye();
        CoverLowerFace(m, 1.115f, 1.036f, 0.016f);
        m.Both(static ear => ear.Paint("#FFFDF7")
            .Cord(0.0028f, false, OnFace(0.112f, 1.098f, 0.012f), new(0.167f, 1.148f, 0.050f), new(0.179f, 1.168f, 0.012f), new(0.176f, 1.176f, -0.004f)));
        if (mouth)
        {
            // The mouth's points are 0.019 to 0.020 before the skin, beyond the cloth's 0.016, so
            // the line stays visible.
            m.Paint("#3A2E38").Cord(
                0.0026f, false, OnFace(-0.026f, 1.086f, 0.019f), OnFace(-0.013f, 1.076f, 0.020f),
                OnFace(0f, 1.084f, 0.020f), OnFace(0.013f, 1.076f, 0.020f), OnFace(0.026f, 1.086f, 0.019f));
            m.Paint("#F08CA0").Ball(OnFace(0f, 1.092f, 0.018f), new Vector3(0.008f, 0.006f, 0.005f));
        }
    }

    private static void Bandana(Craft m)
    {
        m.Dye();
        CoverLowerFace(m, 1.118f, 1.030f, 0.017f);
        // The hanging corner. Its top at 1.044 overlaps the cover's lower edge at 1.030, and its
        // width shrinks from 0.090 to 0, so the whole last row meets in one point at 0.939.
        m.Sheet(12, 6, static (u, v) =>
        {
            float wide = 0.090f * (1f - v);
            return new Vector3((u - 0.5f) * 2f * wide, 1.044f - (v * 0.105f), 0.140f - (v * 0.034f) - (MathF.Abs(u - 0.5f) * 0.05f));
        }, 0.004f);
        for (int i = 0; i < 5; i++)
        {
            m.Paint("#FFFDF7").Ball(OnFace((i - 2) * 0.040f, 1.086f - (i % 2 * 0.018f), 0.018f), new Vector3(0.006f, 0.006f, 0.003f));
        }
    }

    private static void Breather(Craft m)
    {
        m.Both(static side =>
        {
            var middle = OnFace(EyeX, EyeY, 0.016f);
            var out_ = Vector3.Normalize(new Vector3(0.36f, 0f, 1f));
            side.Dye().Plate(middle, out_, 0.056f, 0.012f, Emblem.Disc);
            // The lens is thinner than the rim but moved 0.007 outwards, so its front reaches
            // 0.017 against the rim's 0.012 and isn't buried.
            side.Paint("#BFE6F2").Plate(middle + (out_ * 0.007f), out_, 0.043f, 0.010f, Emblem.Disc);
            // The strap ends at X = 0 behind the head, where it meets its mirror image.
            side.Dye(0.8f).Cord(
                0.0075f, false, OnFace(0.140f, EyeY, 0.010f), new(0.196f, EyeY + 0.010f, 0.040f),
                new(0.206f, EyeY + 0.020f, -0.060f), new(0.140f, EyeY + 0.030f, -0.150f), new(0f, EyeY + 0.035f, -0.198f));
        });
        // The bridge crosses the middle, so it is made once, outside Both.
        m.Dye().Cord(0.008f, false, OnFace(-0.030f, EyeY, 0.020f), OnFace(0f, EyeY + 0.006f, 0.020f), OnFace(0.030f, EyeY, 0.020f));
        // Also outside Both, as the snorkel belongs on the right side only.
        m.Paint("#F9D65C").Cord(
            0.013f, false, new(0.222f, 1.120f, 0.060f), new(0.236f, 1.200f, 0.040f),
            new(0.240f, 1.330f, 0.010f), new(0.236f, 1.470f, -0.010f), new(0.224f, 1.520f, -0.022f));
        // Follows the top of the snorkel with a radius of 0.0145 over its 0.013, so the red lies
        // around the yellow.
        m.Paint("#E4572E").Cord(0.0145f, false, new(0.236f, 1.470f, -0.010f), new(0.224f, 1.522f, -0.022f));
    }

    private static void Beak(Craft m)
    {
        // With the front pointing up, Wide goes sideways and Deep up and down, which makes a flat
        // bill: at z = 0.244 it is 0.120 wide and 0.020 high.
        m.Dye().Limb(
            Vector3.UnitY, (new(0f, 1.118f, 0.160f), 0.050f, 0.014f), (new(0f, 1.122f, 0.200f), 0.056f, 0.013f),
            (new(0f, 1.114f, 0.244f), 0.060f, 0.010f), (new(0f, 1.108f, 0.276f), 0.040f, 0.007f), (new(0f, 1.106f, 0.288f), 0f, 0f));
        m.Both(static side => side.Paint("#B06A1E").Ball(new(0.016f, 1.134f, 0.212f), new Vector3(0.005f, 0.003f, 0.007f)));
    }

    private static void Horse(Craft m)
    {
        // The hood runs from the closed top downwards. The last ring is narrower and only 4 mm
        // lower, which turns the edge inwards.
        m.Dye().Skin(new Loft(
            new(new(0f, 1.560f, -0.020f), 0f, 0f, 0f), new(new(0f, 1.554f, -0.018f), 0.080f, 0.080f, 0.090f),
            new(new(0f, 1.520f, -0.015f), 0.150f, 0.150f, 0.160f), new(new(0f, 1.430f, -0.012f), 0.208f, 0.205f, 0.215f),
            new(new(0f, 1.330f, -0.010f), 0.224f, 0.218f, 0.226f), new(new(0f, 1.200f, -0.020f), 0.222f, 0.05f, 0.222f),
            new(new(0f, 1.080f, -0.020f), 0.214f, -0.02f, 0.210f), new(new(0f, 1.076f, -0.020f), 0.204f, -0.02f, 0.200f)));
        // Takes its colour from the Dye call above, so nothing may change the colour in between.
        m.Limb(
            Vector3.UnitY, (new(0f, 1.455f, 0.120f), 0.110f, 0.085f), (new(0f, 1.435f, 0.220f), 0.084f, 0.064f),
            (new(0f, 1.405f, 0.320f), 0.076f, 0.060f), (new(0f, 1.392f, 0.368f), 0f, 0f));
        // About 5 mm larger than the snout around it and longer at the front, so the pale muzzle
        // covers the dyed end.
        m.Paint("#FFF1DC").Limb(Vector3.UnitY, (new(0f, 1.407f, 0.300f), 0.081f, 0.065f), (new(0f, 1.396f, 0.345f), 0.074f, 0.060f), (new(0f, 1.388f, 0.384f), 0f, 0f));
        m.Both(static side =>
        {
            side.Paint("#3A2E38").Ball(new(0.030f, 1.428f, 0.370f), new Vector3(0.009f, 0.011f, 0.007f));
            side.Paint("#FFFDF7").Ball(new(0.098f, 1.500f, 0.128f), new Vector3(0.020f, 0.032f, 0.032f));
            // Smaller than the white but moved out and forwards by about 0.010, so that it breaks
            // through the surface.
            side.Paint("#2D2C3A").Ball(new(0.110f, 1.498f, 0.138f), new Vector3(0.013f, 0.020f, 0.020f));
            side.Dye().Limb(Vector3.UnitZ, (new(0.080f, 1.520f, 0f), 0.034f, 0.018f), (new(0.098f, 1.590f, 0f), 0.024f, 0.013f), (new(0.104f, 1.640f, 0f), 0.003f, 0.003f));
        });
        for (int i = 0; i < 9; i++)
        {
            // The angle runs from 0.25 to 2.97 radians, so the tufts of the mane go from the
            // forehead over the top to the neck. Each is set another 0.010 further back.
            var (sin, cos) = MathF.SinCos((i * 0.34f) + 0.25f);
            m.Paint("#56382F").Ball(new(0f, 1.330f + (sin * 0.235f), -0.010f + (cos * 0.180f) - (i * 0.010f)), new Vector3(0.030f, 0.038f, 0.040f));
        }
    }

    private static void Stars(Craft m)
    {
        m.Both(static side =>
        {
            var rim = new Vector3[Emblem.Star.Length];
            for (int i = 0; i < rim.Length; i++)
            {
                // Each corner is looked up on the face separately, so the frame bends with it
                // instead of lying in one plane.
                rim[i] = OnFace(EyeX + (Emblem.Star[i].X * 0.062f), EyeY + (Emblem.Star[i].Y * 0.062f), 0.022f);
            }

            side.Dye().Cord(0.0062f, true, rim);
            // Keeps the dye set for the rim and leads from the frame's outer side back past the
            // temple.
            side.Cord(0.0035f, false, OnFace(0.122f, 1.174f, 0.020f), new(0.180f, 1.174f, 0.075f), new(0.194f, 1.176f, -0.01f));
        });
        m.Dye().Cord(0.0040f, false, OnFace(0.020f, 1.166f, 0.022f), OnFace(0f, 1.172f, 0.024f), OnFace(-0.020f, 1.166f, 0.022f));
    }

    private static Craft Scouter(Craft m)
    {
        // A pane of 0.096 by 0.070 that follows the face at a distance of 0.030. As in the cloth
        // masks, x grows with u to keep the outside outside.
        m.Dye().Sheet(8, 6, static (u, v) => OnFace(EyeX + ((u - 0.5f) * 0.096f), EyeY + ((0.5f - v) * 0.070f), 0.030f), 0.004f);
        m.Paint("#E9EDF5").Ball(new(0.198f, 1.172f, 0.010f), new Vector3(0.022f, 0.034f, 0.036f));
        // Reaches x = 0.226, past the 0.220 of the pale earpiece, so the dark centre shows.
        m.Paint("#454A60").Ball(new(0.216f, 1.172f, 0.010f), new Vector3(0.010f, 0.018f, 0.019f));
        // Ends at x = 0.116 and the pane's distance of 0.030, close to its outer edge at 0.118,
        // which joins earpiece and pane. Returning the Craft lets the left version be mirrored.
        return m.Paint("#E9EDF5").Cord(0.0065f, false, new(0.200f, 1.172f, 0.040f), new(0.178f, 1.170f, 0.100f), OnFace(0.116f, 1.166f, 0.030f));
    }
}
