/*
 * Registers animal ears as worn pieces on the Head bone. Makers draw an ear on the positive x side
 * from tapering limbs: a dyed shell first and then, except for the lop ears, a painted patch in
 * front of it. Both supplies the pair, apart from the bent bunny ears, whose two sides differ.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HairEars
{
    private static readonly Vector3 Front = Vector3.UnitZ;

    [CatalogueFamily("accessories-ears")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddWorn("cat-ears", "Head", static m => Cat(m, 1f));
        catalogue.AddWorn("cat-ears-small", "Head", static m => Cat(m, 0.78f));
        catalogue.AddWorn("cat-ears-large", "Head", static m => Cat(m, 1.25f));
        catalogue.AddWorn("fox-ears", "Head", Fox);
        catalogue.AddWorn("bunny-ears", "Head", static m => m.Both(static ear => Bunny(ear, bent: false)));
        catalogue.AddWorn("bunny-ears-bent", "Head", static m =>
        {
            // The ears differ, so Both does not fit: the upright one goes straight into m, and the
            // folded one is drawn on the same side in its own Craft and then mirrored. Drawn into
            // m directly, it would overlap the first.
            var left = new Craft();
            Bunny(m, bent: false);
            Bunny(left, bent: true);
            m.Add(left.Mirrored());
        });
        catalogue.AddWorn("bunny-ears-long", "Head", static m => m.Both(Lop));
    }

    private static void Cat(Craft m, float size) => m.Both(ear =>
    {
        // Scales offsets about a fixed root, so 0.78 or 1.25 resizes the ear without moving its
        // place on the head. Widths are not covered here and need their own factor of size.
        Vector3 At(float x, float y, float z) => new Vector3(0.110f, 1.375f, 0.012f) + (new Vector3(x, y, z) * size);
        ear.Dye().Limb(Front,
            (At(-0.008f, -0.030f, 0f), 0.066f * size, 0.024f * size), (At(0.002f, 0.020f, 0f), 0.056f * size, 0.022f * size),
            (At(0.020f, 0.076f, -0.004f), 0.028f * size, 0.013f * size), (At(0.035f, 0.118f, -0.010f), 0.005f * size, 0.004f * size), (At(0.036f, 0.121f, -0.010f), 0f, 0f));
        ear.Paint("#F7B7C0").Limb(Front,
            (At(-0.002f, -0.010f, 0.016f), 0.040f * size, 0.012f * size), (At(0.005f, 0.026f, 0.015f), 0.034f * size, 0.011f * size),
            (At(0.018f, 0.066f, 0.008f), 0.016f * size, 0.007f * size), (At(0.028f, 0.094f, 0f), 0.003f * size, 0.003f * size), (At(0.029f, 0.096f, 0f), 0f, 0f));
    });

    private static void Fox(Craft m) => m.Both(static ear =>
    {
        ear.Dye().Limb(Front,
            (new(0.098f, 1.350f, 0.010f), 0.072f, 0.026f), (new(0.114f, 1.405f, 0.010f), 0.062f, 0.025f),
            (new(0.140f, 1.480f, 0.004f), 0.035f, 0.016f), (new(0.148f, 1.503f, 0f), 0.026f, 0.013f));
        // The dyed shell ends open at 0.026 wide; this dark tip starts slightly lower and wider,
        // at 0.0285, to overlap and hide that end.
        ear.Paint("#3A2E38").Limb(
            Front, (new(0.146f, 1.498f, 0.001f), 0.0285f, 0.0145f), (new(0.157f, 1.530f, -0.005f), 0.014f, 0.009f),
            (new(0.166f, 1.555f, -0.010f), 0.004f, 0.003f), (new(0.167f, 1.557f, -0.010f), 0f, 0f));
        ear.Paint("#FFF6EC").Limb(Front,
            (new(0.106f, 1.372f, 0.029f), 0.044f, 0.013f), (new(0.118f, 1.410f, 0.028f), 0.039f, 0.012f),
            (new(0.137f, 1.466f, 0.017f), 0.018f, 0.008f), (new(0.146f, 1.494f, 0.009f), 0.004f, 0.004f), (new(0.147f, 1.496f, 0.009f), 0f, 0f));
    });

    private static void Bunny(Craft m, bool bent)
    {
        var (x, top) = (0.068f, bent ? 1.565f : 1.600f);
        // A bent ear climbs to 1.585 and its tip falls forward to 1.505; an upright one rises
        // through 1.655 to 1.700.
        var tip = bent ? new Vector3(x + 0.078f, 1.505f, 0.070f) : new Vector3(x + 0.034f, 1.700f, -0.022f);
        var over = bent ? new Vector3(x + 0.046f, 1.585f, 0.034f) : new Vector3(x + 0.028f, 1.655f, -0.014f);
        m.Dye().Limb(Front,
            (new(x - 0.004f, 1.400f, 0.004f), 0.028f, 0.018f), (new(x, 1.470f, 0.004f), 0.034f, 0.017f), (new(x + 0.015f, top, -0.002f), 0.040f, 0.016f),
            (over, 0.030f, 0.014f), (tip, 0f, 0f));
        // On a bent ear the pink ends at 1.571, before the fold at 1.585, so it does not have to
        // follow the tip over.
        m.Paint("#F9C3CC").Limb(Front,
            (new(x, 1.450f, 0.015f), 0.014f, 0.010f), (new(x + 0.004f, 1.500f, 0.014f), 0.021f, 0.009f), (new(x + 0.014f, top - 0.020f, 0.009f), 0.022f, 0.008f),
            (bent ? new(x + 0.030f, top + 0.006f, 0.014f) : new(x + 0.026f, 1.655f, -0.004f), 0f, 0f));
    }

    private static void Lop(Craft m)
    {
        // The lop ear hangs beside the head, so it faces mostly sideways instead of along Front.
        var side = new Vector3(1f, 0.1f, 0.7f);
        m.Dye().Limb(side,
            (new(0.085f, 1.415f, 0.010f), 0.030f, 0.018f), (new(0.155f, 1.440f, 0.018f), 0.036f, 0.018f), (new(0.222f, 1.360f, 0.024f), 0.044f, 0.016f),
            (new(0.236f, 1.235f, 0.024f), 0.052f, 0.015f), (new(0.232f, 1.130f, 0.022f), 0.036f, 0.013f), (new(0.228f, 1.090f, 0.020f), 0f, 0f));
    }
}
