/*
 * Registers hats, caps and headphones as worn pieces on the Head bone. The hats are mainly skins
 * lofted through rings listed from the crown down, often with the last rings turned inward to give
 * the edge an inner face. At, Dome, Cap and Brim supply rings that fit the head, and bands, badges
 * and pompoms are laid over the first skin. Calls are ordered by colour: a shape without its own
 * Dye or Paint relies on the one before it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class Hats
{
    /// <summary>
    /// Centre height for Dome and the headphone band. Other heights are literals, so changing this
    /// alone would pull the domes away from their lower edges.
    /// </summary>
    private const float HeadMiddleHeight = 1.245f;

    [CatalogueFamily("accessories-hats")]
    public static void AddTo(Catalogue catalogue)
    {
        Hat("witch-hat", Witch);
        Hat("beret", Beret);
        Hat("baseball-cap", BaseballCap);
        Hat("bobble-hat", Bobble);
        Hat("sailor-cap", SailorCap);
        Hat("chef-hat", Chef);
        Hat("sleeping-cap", Sleeping);
        Hat("bucket-hat", Bucket);
        Hat("frog-hat", Frog);
        Hat("patrol-cap", PatrolCap);
        Hat("sheriff-hat", Sheriff);
        catalogue.AddWorn("top-hat", "Head", TopHat);
        catalogue.AddWorn("party-hat", "Head", PartyHat);
        catalogue.AddWorn("headphones", "Head", static m => Headphones(m, microphone: false), gloss: 0.4f);
        catalogue.AddWorn("headset", "Head", static m => Headphones(m, microphone: true), gloss: 0.4f);

        // Hats added through here set coversCrown; the small perched hats and the headphones leave
        // it at its default because they leave most of the crown bare.
        void Hat(string name, Action<Craft> make) => catalogue.AddWorn(name, "Head", make, coversCrown: true);
    }

    /// <summary>
    /// The centre moves back by a tenth of the height above 1.31, so tall hats lean to the rear: at
    /// 1.47, z is -0.026, which is where the baseball cap's button sits.
    /// </summary>
    private static Ring At(float height, float wide, float forward = 0f) =>
        new(new Vector3(0f, height, -0.010f - ((height - 1.31f) * 0.10f) + forward), wide, wide * 0.985f, wide);

    /// <summary>
    /// 90 degrees is the top, where the radius is about zero. All of grown goes into the height but
    /// only 0.6 of it into the radius: 0.018 at 90 degrees gives 1.245 + 0.240 = 1.485.
    /// </summary>
    private static Ring Dome(float degrees, float grown = 0f)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
        return At(HeadMiddleHeight + ((0.222f + grown) * sin), (0.213f + (grown * 0.6f)) * cos);
    }

    /// <summary>
    /// Below the dome the rings have fixed heights, so the edge lands at low whatever grown is. The
    /// last two turn inward and back up to low + rim, giving the edge an inner face.
    /// </summary>
    private static Loft Cap(float grown, float low, float rim) => new(
        Dome(90f, grown), Dome(80f, grown), Dome(66f, grown), Dome(50f, grown), Dome(34f, grown),
        At(low + 0.03f, 0.216f + (grown * 0.5f)), At(low, 0.217f + (grown * 0.4f)), At(low - 0.004f, 0.210f), At(low + rim, 0.200f));

    /// <summary>
    /// The rings go out along the top, round the edge and back underneath. Positive droop lowers
    /// the edge and negative lifts it: the witch's 1.292 with 0.020 ends at 1.272, the sheriff's
    /// 1.300 with -0.014 at 1.314.
    /// </summary>
    private static void Brim(Craft m, float height, float wide, float droop) => m.Skin(new Loft(
        At(height + 0.010f, 0.205f), At(height + 0.008f, 0.222f), At(height - (droop * 0.4f), (wide + 0.216f) / 2f), At(height - droop, wide),
        At(height - droop - 0.005f, wide + 0.001f), At(height - droop - 0.007f, wide - 0.008f), At(height - 0.006f, 0.205f)));

    private static void Witch(Craft m)
    {
        // The upper rings set their own centres, sliding sideways and back to bend the tip; from
        // 1.400 down, At takes over to fit the head.
        m.Dye().Skin(new Loft(
            new(new(0.050f, 1.735f, -0.110f), 0f, 0f, 0f), new(new(0.046f, 1.730f, -0.108f), 0.012f, 0.012f, 0.012f), new(new(0.030f, 1.690f, -0.085f), 0.032f, 0.032f, 0.032f),
            new(new(0.010f, 1.600f, -0.052f), 0.072f, 0.072f, 0.072f), new(new(0f, 1.500f, -0.032f), 0.128f, 0.128f, 0.128f),
            At(1.400f, 0.182f), At(1.330f, 0.213f), At(1.290f, 0.219f), At(1.285f, 0.205f)));
        Brim(m, 1.292f, 0.335f, 0.020f);
        m.Paint("#F2C14E").Skin(new Loft(At(1.345f, 0.204f), At(1.344f, 0.2125f), At(1.318f, 0.2205f), At(1.300f, 0.2235f), At(1.298f, 0.208f)));
        m.Paint("#FFF3C9").Plate(new(0f, 1.326f, 0.212f), new(0f, 0.25f, 1f), 0.030f, 0.007f, Emblem.Star);
    }

    private static void Beret(Craft m)
    {
        // The widest ring, 0.232, overhangs the 0.206 headband to make the soft bulge, and the
        // positive x centres lean it to one side.
        m.Dye().Skin(new Loft(
            new(new(0.020f, 1.488f, -0.030f), 0f, 0f, 0f), new(new(0.020f, 1.484f, -0.030f), 0.090f, 0.090f, 0.090f),
            new(new(0.024f, 1.462f, -0.030f), 0.180f, 0.176f, 0.180f), new(new(0.028f, 1.420f, -0.028f), 0.232f, 0.222f, 0.230f),
            new(new(0.020f, 1.375f, -0.022f), 0.226f, 0.214f, 0.222f), At(1.345f, 0.205f), At(1.325f, 0.206f), At(1.322f, 0.192f)), steps: 2f);
        m.Dye(0.8f).Limb(Vector3.UnitZ, (new(0.020f, 1.480f, -0.030f), 0.010f), (new(0.026f, 1.508f, -0.032f), 0.007f), (new(0.030f, 1.514f, -0.033f), 0f));
    }

    private static void BaseballCap(Craft m)
    {
        m.Dye().Skin(Cap(0.004f, 1.300f, 0.01f));
        m.Dye(0.82f).Ball(new(0f, 1.470f, -0.026f), new Vector3(0.013f, 0.007f, 0.013f));
        // The peak grows in its forward size from 0.020 to 0.176 while the back stays at 0.02,
        // then shrinks again to form the underside.
        m.Dye(0.86f).Skin(new Loft(
            new(new(0f, 1.330f, 0.120f), 0.160f, 0.020f, 0.02f, 2.4f), new(new(0f, 1.325f, 0.130f), 0.168f, 0.120f, 0.02f, 2.4f),
            new(new(0f, 1.312f, 0.134f), 0.170f, 0.176f, 0.02f, 2.4f),
            new(new(0f, 1.306f, 0.134f), 0.166f, 0.172f, 0.02f, 2.4f), new(new(0f, 1.316f, 0.120f), 0.156f, 0.08f, 0.02f, 2.4f)));
        m.Paint("#FFFDF7").Plate(new(0f, 1.384f, 0.178f), new(0f, 0.45f, 1f), 0.034f, 0.006f, Emblem.Star);
    }

    private static void Bobble(Craft m)
    {
        // The cosine makes 30 whole cycles as around goes from 0 to 1, so the ribs meet at the
        // seam; the cuff does the same with 36. A fractional count would leave a step.
        m.Dye()
            .Skin(new Loft(Dome(90f, 0.018f), Dome(80f, 0.018f), Dome(62f, 0.016f), Dome(42f, 0.012f), At(1.345f, 0.220f), At(1.325f, 0.212f))
            {
                Relief = static (around, _) => 0.003f * MathF.Cos(around * 30f * MathF.Tau),
            }, 60);
        m.Dye(0.82f)
            .Skin(new Loft(At(1.362f, 0.205f), At(1.360f, 0.224f), At(1.340f, 0.232f), At(1.305f, 0.230f), At(1.290f, 0.222f), At(1.290f, 0.205f))
            {
                Relief = static (around, _) => 0.0025f * MathF.Cos(around * 36f * MathF.Tau),
            }, 72);
        m.Paint("#FFFDF7").Ball(new(0f, 1.525f, -0.028f), 0.050f);
        for (int i = 0; i < 12; i++)
        {
            // Spreads the tufts in a spiral: 2.4 radians is close to the golden angle, so
            // neighbours do not line up, and up steps evenly from 0.917 to -0.917.
            float turn = i * 2.4f;
            float up = 1f - ((i + 0.5f) / 6f);
            // Keeps the direction at unit length. Each tuft then sits 0.034 from the middle with
            // radius 0.024, reaching 0.008 beyond the 0.050 core.
            float out_ = MathF.Sqrt(1f - (up * up));
            m.Ball(new Vector3(0f, 1.525f, -0.028f) + (new Vector3(MathF.Cos(turn) * out_, up, MathF.Sin(turn) * out_) * 0.034f), 0.024f);
        }
    }

    private static void SailorCap(Craft m)
    {
        m.Paint("#FFFDF7").Skin(new Loft(
            At(1.470f, 0f), At(1.468f, 0.120f), At(1.455f, 0.205f), At(1.436f, 0.222f), At(1.412f, 0.216f), At(1.390f, 0.205f), At(1.385f, 0.190f)));
        m.Dye().Skin(new Loft(At(1.394f, 0.190f), At(1.392f, 0.209f), At(1.340f, 0.217f), At(1.306f, 0.219f), At(1.302f, 0.205f)));
        m.Both(static ribbon => ribbon.Dye().Leaf(-Vector3.UnitZ,
            (new(0.006f, 1.330f, -0.232f), 0.014f, 0.004f), (new(0.030f, 1.240f, -0.262f), 0.017f, 0.003f),
            (new(0.046f, 1.150f, -0.272f), 0.020f, 0.003f), (new(0.048f, 1.140f, -0.272f), 0.019f, 0.002f)));
    }

    private static void PatrolCap(Craft m)
    {
        m.Dye().Skin(new Loft(At(1.462f, 0f), At(1.460f, 0.140f), At(1.448f, 0.224f), At(1.428f, 0.246f), At(1.398f, 0.232f), At(1.372f, 0.206f), At(1.368f, 0.190f)));
        m.Dye(0.72f).Skin(new Loft(At(1.380f, 0.190f), At(1.378f, 0.212f), At(1.336f, 0.218f), At(1.306f, 0.220f), At(1.302f, 0.205f)));
        m.Paint("#2D2C3A").Skin(new Loft(
            new(new(0f, 1.326f, 0.130f), 0.150f, 0.030f, 0.02f, 2.4f), new(new(0f, 1.318f, 0.138f), 0.160f, 0.100f, 0.02f, 2.4f),
            new(new(0f, 1.300f, 0.140f), 0.158f, 0.138f, 0.02f, 2.4f),
            new(new(0f, 1.294f, 0.140f), 0.152f, 0.132f, 0.02f, 2.4f), new(new(0f, 1.312f, 0.126f), 0.146f, 0.06f, 0.02f, 2.4f)));
        m.Paint("#F5C451").Plate(new(0f, 1.400f, 0.218f), new(0f, 0.05f, 1f), 0.034f, 0.008f, Emblem.Star);
    }

    private static void Sheriff(Craft m)
    {
        // The rings rise before they fall, from 1.500 at the centre to 1.522, which leaves a dent
        // in the top.
        m.Dye()
            .Skin(new Loft(
                At(1.500f, 0f), At(1.502f, 0.070f), At(1.522f, 0.130f), At(1.508f, 0.168f),
                At(1.440f, 0.188f), At(1.350f, 0.212f), At(1.300f, 0.219f), At(1.296f, 0.205f)));
        Brim(m, 1.300f, 0.345f, -0.014f);
        m.Paint("#6B4630").Skin(new Loft(At(1.342f, 0.204f), At(1.341f, 0.2165f), At(1.316f, 0.2235f), At(1.304f, 0.2245f), At(1.302f, 0.208f)));
        m.Paint("#F5C451").Plate(new(0f, 1.392f, 0.190f), new(0f, 0.12f, 1f), 0.036f, 0.008f, Emblem.Star);
    }

    private static void Chef(Craft m)
    {
        // The pleats fade in with along * 3 and reach full depth a third of the way; without the
        // fade, the relief would also act on the centre, where the radius is 0.
        m.Dye().Skin(new Loft(
            At(1.625f, 0f), At(1.620f, 0.110f), At(1.595f, 0.200f), At(1.550f, 0.236f), At(1.500f, 0.228f), At(1.455f, 0.205f), At(1.450f, 0.190f))
        {
            Relief = static (around, along) => 0.010f * MathF.Cos(around * 11f * MathF.Tau) * MathF.Min(1f, along * 3f),
        }, 66);
        m.Dye(0.95f).Skin(new Loft(At(1.475f, 0.180f), At(1.470f, 0.207f), At(1.400f, 0.214f), At(1.315f, 0.219f), At(1.310f, 0.205f)));
    }

    private static void Sleeping(Craft m)
    {
        // Each ring's Turn follows the cap as it folds over, from -45 degrees near the head to
        // about -160 where it hangs; level rings would pinch the cloth where it runs sideways.
        m.Dye().Skin(new Loft(
            new(new(0.240f, 1.270f, -0.070f), 0f, 0f, 0f) { Turn = Tilt(-150f) },
            new(new(0.238f, 1.290f, -0.070f), 0.022f, 0.022f, 0.022f) { Turn = Tilt(-160f) },
            new(new(0.238f, 1.380f, -0.066f), 0.050f, 0.050f, 0.050f) { Turn = Tilt(-165f) },
            new(new(0.190f, 1.470f, -0.056f), 0.082f, 0.086f, 0.086f) { Turn = Tilt(-100f) },
            new(new(0.100f, 1.480f, -0.040f), 0.122f, 0.130f, 0.130f) { Turn = Tilt(-45f) },
            At(1.420f, 0.182f), At(1.345f, 0.215f), At(1.320f, 0.216f), At(1.318f, 0.205f)), steps: 2f);
        m.Paint("#FFFDF7").Skin(new Loft(At(1.356f, 0.205f), At(1.354f, 0.222f), At(1.330f, 0.234f), At(1.304f, 0.230f), At(1.296f, 0.205f)));
        m.Paint("#FFE9A8").Ball(new(0.240f, 1.255f, -0.070f), 0.034f);

        static Quaternion Tilt(float degrees) => Angles.ToRotation(0f, 0f, degrees);
    }

    private static void Bucket(Craft m)
    {
        // One skin makes crown and brim: it spreads to 0.276 at 1.262, then climbs back inside to
        // 0.200 at 1.315, so Brim is not needed.
        m.Dye().Skin(new Loft(
            At(1.470f, 0f), At(1.468f, 0.130f), At(1.460f, 0.165f), At(1.400f, 0.198f), At(1.325f, 0.219f),
            At(1.290f, 0.250f), At(1.262f, 0.276f), At(1.258f, 0.274f), At(1.290f, 0.230f), At(1.315f, 0.200f)));
        m.Dye(0.85f).Skin(new Loft(At(1.336f, 0.205f), At(1.335f, 0.2185f), At(1.316f, 0.2265f), At(1.314f, 0.205f)));
        m.Paint("#FFFDF7").Plate(new(0.120f, 1.352f, 0.168f), new(0.62f, 0.3f, 1f), 0.030f, 0.007f, Emblem.Flower);
        m.Paint("#F5C451").Ball(new(0.123f, 1.354f, 0.174f), 0.011f);
    }

    private static void Frog(Craft m)
    {
        m.Dye().Skin(Cap(0.014f, 1.296f, 0.01f));
        m.Both(static eye =>
        {
            // Each ball is smaller but further forward: the white reaches 0.092 + 0.034 = 0.126
            // and the pupil 0.116 + 0.011 = 0.127, so the pupil just shows.
            eye.Dye().Ball(new(0.092f, 1.462f, 0.070f), 0.046f);
            eye.Paint("#FFFDF7").Ball(new(0.097f, 1.470f, 0.092f), 0.034f);
            eye.Paint("#2D2C3A").Ball(new(0.099f, 1.472f, 0.116f), new Vector3(0.016f, 0.018f, 0.011f));
            eye.Paint("#F3A0AE").Ball(new(0.108f, 1.345f, 0.180f), new Vector3(0.020f, 0.012f, 0.008f), new(0f, 30f, 0f));
        });
        m.Paint("#35614F").Cord(
            0.0045f, false, new(-0.060f, 1.372f, 0.196f), new(-0.030f, 1.358f, 0.208f),
            new(0f, 1.354f, 0.211f), new(0.030f, 1.358f, 0.208f), new(0.060f, 1.372f, 0.196f));
    }

    private static void TopHat(Craft m)
    {
        var (foot, up) = (new Vector3(0.085f, 1.428f, 0.050f), Vector3.Normalize(new Vector3(0.42f, 1f, 0.18f)));
        // Hides the class's At: height here is measured from foot along the tilted up, which has
        // to be unit length for heights to be true distances.
        Ring At(float height, float wide) => Ring.Across(foot + (up * height), -up, wide, wide);
        m.Dye()
            .Skin(new Loft(
                At(0.112f, 0f), At(0.112f, 0.052f), At(0.106f, 0.060f), At(0.060f, 0.053f), At(0.012f, 0.056f),
                At(0.010f, 0.088f), At(0.004f, 0.092f), At(0f, 0.084f), At(0f, 0f)), 24);
        m.Paint("#DB4A48").Skin(new Loft(At(0.040f, 0.050f), At(0.038f, 0.0565f), At(0.016f, 0.0585f), At(0.014f, 0.050f)), 24);
    }

    private static void PartyHat(Craft m)
    {
        var (foot, up) = (new Vector3(-0.030f, 1.430f, 0.010f), Vector3.Normalize(new Vector3(-0.16f, 1f, 0.02f)));
        Ring At(float height, float wide) => Ring.Across(foot + (up * height), -up, wide, wide);
        m.Dye().Skin(new Loft(At(0.190f, 0f), At(0.186f, 0.006f), At(0.100f, 0.044f), At(0.010f, 0.086f), At(0f, 0.090f), At(-0.004f, 0f)), 24);
        m.Paint("#FFE9A8").Ball(foot + (up * 0.196f), 0.022f);
        string[] spots = ["#FFFDF7", "#5FB7AE", "#F5C451"];
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float height = 0.025f + (i * 0.012f);
            // The distance from the axis shrinks by 0.46 per unit of height, close to the cone's
            // slope, so the spots stay on its surface, from about 0.078 at the first to 0.022 at
            // the last.
            m.Paint(spots[i % 3]).Ball(foot + (up * height) + (new Vector3(cos, 0.25f, sin) * (0.089f - (height * 0.46f))), 0.010f);
        }
    }

    private static void Headphones(Craft m, bool microphone)
    {
        var band = new Vector3[21];
        for (int i = 0; i < band.Length; i++)
        {
            // The arc runs from -14.4 to 194.4 degrees, so its ends dip to about 1.187, inside the
            // cups centred at 1.178.
            var (sin, cos) = MathF.SinCos(MathF.PI * ((i * 1.16f / (band.Length - 1f)) - 0.08f));
            band[i] = new Vector3(cos * 0.212f, HeadMiddleHeight + (sin * 0.232f), 0f);
        }

        m.Dye().Cord(0.012f, false, band);
        m.Both(static cup =>
        {
            cup.Dye().Ball(new(0.212f, 1.178f, 0f), new Vector3(0.026f, 0.058f, 0.054f));
            cup.Paint("#454A60").Ball(new(0.196f, 1.178f, 0f), new Vector3(0.022f, 0.050f, 0.046f));
            cup.Paint("#FFFDF7").Ball(new(0.232f, 1.178f, 0f), new Vector3(0.010f, 0.026f, 0.025f));
        });
        if (microphone)
        {
            // Drawn outside Both, so the microphone is on one side only.
            m.Paint("#454A60").Cord(0.005f, false, new(0.214f, 1.150f, 0.040f), new(0.206f, 1.112f, 0.100f), new(0.170f, 1.082f, 0.150f), new(0.110f, 1.068f, 0.176f));
            m.Ball(new(0.100f, 1.067f, 0.178f), new Vector3(0.020f, 0.013f, 0.013f));
        }
    }
}
