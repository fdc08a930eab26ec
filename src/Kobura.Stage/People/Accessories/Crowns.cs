/*
 * Models crowns, halos and horns for the head in body coordinates. AddTo registers a builder for
 * each catalogue name; the builder receives a Craft and adds dyed parts, which take the wearer's
 * colour, and painted parts, which keep their own. Paired horns are modelled on the right and
 * mirrored by Craft.Both. The three halos also pass Shine, which changes the material of their
 * WornPiece.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Things;

namespace Kobura.Stage.People;

internal static class Crowns
{
    /// <summary>
    /// Leans about 9.5 degrees from upright, mostly towards the wearer's right. The crown and two
    /// of the halos share it as their axis, so a change tilts them all.
    /// </summary>
    private static readonly Vector3 Slant = Vector3.Normalize(new Vector3(0.16f, 1f, 0.05f));

    [CatalogueFamily("accessories-crowns")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddWorn("crown", "Head", Crown, gloss: 0.6f);
        catalogue.AddWorn("tiara", "Head", Tiara, gloss: 0.6f);
        catalogue.AddWorn("flower-wreath", "Head", Wreath);
        catalogue.AddWorn("halo", "Head", static m => m.Dye().Hoop(new(0f, 1.560f, -0.030f), Slant, 0.110f, 0.011f), more: Shine);
        catalogue.AddWorn("halo-stars", "Head", Stars, more: Shine);
        catalogue.AddWorn("halo-sun", "Head", Sun, more: Shine);
        catalogue.AddWorn("horns-small", "Head", static m => m.Both(static horn => horn.Dye().Limb(Vector3.UnitZ,
            (new(0.078f, 1.400f, 0.060f), 0.022f), (new(0.100f, 1.445f, 0.068f), 0.018f), (new(0.112f, 1.490f, 0.062f), 0.009f),
            (new(0.106f, 1.520f, 0.052f), 0.002f), (new(0.105f, 1.522f, 0.052f), 0f))));
        catalogue.AddWorn("horns-ram", "Head", static m => m.Both(Ram));
        catalogue.AddWorn("horn-unicorn", "Head", Unicorn, gloss: 0.4f);
    }

    /// <summary>
    /// Needs a WornPiece on the object already, since the result of Get is used without a check.
    /// </summary>
    private static void Shine(SceneObject it) => it.Get<WornPiece>()!.Material.Shading = Shading.Unlit;

    private static void Crown(Craft m)
    {
        var foot = new Vector3(0.040f, 1.432f, 0f);
        Ring At(float height, float wide) => Ring.Across(foot + (Slant * height), -Slant, wide, wide);
        // The profile goes over the rim, down the outside, under the foot and up the inside to
        // 0.046, just below where it began. That gives the band a wall about 6 mm thick instead of
        // a single skin.
        m.Dye().Skin(new Loft(At(0.048f, 0.088f), At(0.050f, 0.094f), At(0.002f, 0.089f), At(0f, 0.083f), At(0.046f, 0.087f)), 30);
        for (int i = 0; i < 6; i++)
        {
            // The half step puts spikes at 30, 90, 150 degrees and so on, which leaves a gap at
            // the very front and back and one spike over each side.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 6f);
            // The cross product lies in the tilted plane of the band, so the spikes stay square to
            // Slant. It needs normalizing because Slant is not quite at right angles to the
            // horizontal vector.
            var out_ = Vector3.Normalize(Vector3.Cross(Slant, new Vector3(cos, 0f, sin)));
            // The root starts at 0.042, below the rim at 0.050, so that spike and band overlap.
            var (root, tip) = (foot + (Slant * 0.042f) + (out_ * 0.090f), foot + (Slant * 0.092f) + (out_ * 0.102f));
            m.Dye().Limb(out_, (root, 0.032f, 0.006f), ((root + tip) / 2f, 0.017f, 0.006f), (tip, 0.002f, 0.003f));
            // The spike ends 0.002 wide and therefore open; the ball covers that end.
            m.Dye(0.95f).Ball(tip, 0.010f);
            m.Paint(i % 2 == 0 ? "#DB4A48" : "#4F82D8").Ball(foot + (Slant * 0.025f) + (out_ * 0.092f), 0.010f);
        }
    }

    private static void Tiara(Craft m)
    {
        var band = new Vector3[19];
        for (int i = 0; i < band.Length; i++)
        {
            // Runs from -1 to 1, with 0 at point 9. The band is highest there at 1.392 and drops
            // to 1.372 at both ends.
            float side = (i / (band.Length - 1f) * 2f) - 1f;
            band[i] = OnHair.OnBody(0.5f + (side * 0.24f), 1.392f - (MathF.Abs(side) * 0.02f), 0.016f).Place;
        }

        m.Dye().Cord(0.006f, false, band);
        for (int i = -2; i <= 2; i++)
        {
            var (place, out_) = OnHair.OnBody(0.5f + (i * 0.045f), 1.392f, 0.016f);
            // Gives heights of 0.052, 0.039 and 0.026 from the middle outwards.
            float high = 0.052f - (MathF.Abs(i) * 0.013f);
            m.Dye().Limb(out_, (place, 0.013f, 0.005f), (place + new Vector3(0f, high * 0.6f, 0f), 0.007f, 0.004f), (place + new Vector3(0f, high, 0f), 0.002f, 0.002f));
            m.Paint(i == 0 ? "#4F82D8" : "#FFFDF7").Ball(place + new Vector3(0f, high, 0f), i == 0 ? 0.010f : 0.007f);
        }

        m.Paint("#DB4A48").Ball(OnHair.OnBody(0.5f, 1.398f, 0.022f).Place, 0.009f);
    }

    private static void Wreath(Craft m)
    {
        const int Flowers = 14;
        var band = new Vector3[28];
        for (int i = 0; i < band.Length; i++)
        {
            // The last point stops one step short of a full turn, because the closed cord joins it
            // to the first.
            band[i] = OnHair.OnBody(i / (float)band.Length, 1.372f, 0.014f).Place;
        }

        m.Paint("#56A368").Cord(0.008f, true, band);
        for (int i = 0; i < Flowers; i++)
        {
            var (place, out_) = OnHair.OnBody((i + 0.5f) / Flowers, 1.372f + (i % 2 * 0.010f), 0.022f);
            // Places 2, 5, 8 and 11 become leaves, which leaves ten flowers, five in each of two
            // shades. As 14 is no multiple of 3, two flowers meet without a leaf where the ring
            // closes.
            if (i % 3 == 2)
            {
                m.Paint("#7FC06A").Leaf(
                    out_, (place, 0.010f, 0.004f), (place + new Vector3(0f, 0.018f, 0f), 0.015f, 0.004f),
                    (place + new Vector3(0f, 0.042f, 0f), 0.002f, 0.002f));
                continue;
            }

            m.Dye(i % 3 == 0 ? 1f : 0.88f).Plate(place, out_, 0.032f, 0.008f, Emblem.Flower);
            m.Paint("#F5C451").Ball(place + (out_ * 0.006f), 0.010f);
        }
    }

    private static void Stars(Craft m)
    {
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7f);
            // The first star lies at the back, and with seven of them the front falls midway
            // between the fourth and fifth.
            var out_ = Vector3.Normalize(Vector3.Cross(Slant, new Vector3(cos, 0f, sin)));
            m.Dye().Plate(new Vector3(0f, 1.555f, -0.030f) + (out_ * 0.118f), out_, 0.028f, 0.007f, Emblem.Star);
        }
    }

    private static void Sun(Craft m)
    {
        var middle = new Vector3(0f, 1.300f, -0.235f);
        m.Dye().Hoop(middle, Vector3.UnitZ, 0.235f, 0.010f);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 12f);
            var ray = new Vector3(sin, cos, 0f);
            float length = i % 2 == 0 ? 0.080f : 0.052f;
            // Rays start at 0.245, the hoop's radius plus its thickness, so they grow from its
            // outer edge. The extra point 2 mm past the tip has no width and rounds it off.
            m.Dye().Limb(
                Vector3.UnitZ, (middle + (ray * 0.245f), 0.014f, 0.006f),
                (middle + (ray * (0.245f + length)), 0.003f, 0.003f), (middle + (ray * (0.247f + length)), 0f, 0f));
        }
    }

    private static void Ram(Craft m)
    {
        Span<(Vector3, float)> path = stackalloc (Vector3, float)[13];
        for (int i = 0; i < path.Length; i++)
        {
            float t = i / (path.Length - 1f);
            // The angle goes from 0.5 to 7.7 radians, a little over one turn: back, down, forward
            // and up again. X grows by 0.075 meanwhile, so the overlapping part of the coil lies
            // further out.
            var (sin, cos) = MathF.SinCos((t * 7.2f) + 0.5f);
            float radius = 0.088f * (1f - (0.58f * t));
            // The width formula would still give 0.0085 at the last point; 0 is forced there to
            // close the tip.
            path[i] = (new Vector3(0.172f + (t * 0.075f), 1.335f + (cos * radius), -0.030f - (sin * radius)), i == path.Length - 1 ? 0f : 0.034f * (1f - (0.75f * t)));
        }

        // The coil turns through every direction of the YZ plane, so the front must be X: Limb
        // crosses it with the path, and a parallel pair would give no side.
        m.Dye().Limb(Vector3.UnitX, path);
    }

    private static void Unicorn(Craft m)
    {
        var (foot, tip) = (new Vector3(0f, 1.385f, 0.165f), new Vector3(0f, 1.560f, 0.265f));
        m.Dye().Limb(Vector3.UnitX, (foot, 0.024f), ((foot + tip) / 2f, 0.015f), (tip, 0.003f), (tip + ((tip - foot) * 0.01f), 0f));
        var winding = new Vector3[40];
        var way = Vector3.Normalize(tip - foot);
        // Has length 1 without normalizing only because foot and tip both have X at 0, which puts
        // the horn's direction at right angles to UnitX.
        var other = Vector3.Cross(way, Vector3.UnitX);
        for (int i = 0; i < winding.Length; i++)
        {
            float t = i / (winding.Length - 1f);
            var (sin, cos) = MathF.SinCos(t * 4f * MathF.Tau);
            // Four turns whose radius shrinks from 0.0245 to 0.003 along with the horn. Halfway
            // the cord's centre is at 0.01375, inside the horn's 0.015, but its own 0.0035 still
            // shows.
            winding[i] = Vector3.Lerp(foot, tip, t) + (((Vector3.UnitX * cos) + (other * sin)) * (0.0245f - (0.0215f * t)));
        }

        m.Paint("#F5C451").Cord(0.0035f, false, winding);
    }
}
