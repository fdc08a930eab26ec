/*
 * Creates the materials of a person from a Look and colours them. Body makes the list for the
 * body's meshes and passes it to Color, which finds the parts by name and can colour the same list
 * again for another look. Hair makes a material outside that list, so Color doesn't reach it; both
 * go through ColorHair, which gives hair and scalp the same colours. Shade turns a colour of the
 * look into a factor for the shaded side.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The materials of one person; each person has its own, so that any code may change them.</summary>
internal static class PersonMaterials
{
    private const float OutlineMetres = 0.004f;

    private const float BodyReachMetres = 1.6f;

    private static readonly Vector3 SkinShadeFactor = new(1.01f, 0.95f, 0.86f);
    private static readonly Vector3 HairShadeFactor = new(0.98f, 0.89f, 0.90f);
    private static readonly Vector3 ClothShadeFactor = new(0.92f, 0.92f, 0.92f);

    public static Material Hair(Look look)
    {
        var hair = new Material("HAIR") { Shading = Shading.Hair, Outline = OutlineMetres, ShadowlessMetres = BodyReachMetres };
        // Must come before the painting, which replaces the tint set here. The outline colour,
        // shade and sheen stay as ColorHair sets them.
        ColorHair(hair, look);
        if (look.HairPainting.Length > 0)
        {
            // The painting already contains the hair's colour. Its picture must not repeat at the tips.
            (hair.Tint, hair.TextureScale, hair.TextureOffset) = (Engine.Color.White, new(1f, 0.96f), new(0f, 0.02f));
            // An opacity of 0.8 gives a transparent white tint with alpha 0.8 and no outline. From
            // 1 upwards the hair stays opaque.
            if (Prints.HairOpacityOf(look.HairPainting) is < 1f and var opacity)
            {
                (hair.Transparent, hair.Tint, hair.Outline) = (true, hair.Tint.WithAlpha(opacity), 0f);
            }
        }

        return hair;
    }

    /// <summary>One for each part of a <see cref="BodyModel"/>'s meshes, still without pictures.</summary>
    public static List<Material> Body(Look look, Texture clear)
    {
        var materials = new List<Material>
        {
            new("COSTUME") { Outline = OutlineMetres, ShadowlessMetres = BodyReachMetres },
            new("SKIN") { Outline = OutlineMetres * 0.85f, ShadowlessMetres = BodyReachMetres },
            new("HAIR") { Shading = Shading.Hair, ShadowlessMetres = BodyReachMetres },
            new("FACE") { Transparent = true, Texture = clear, ShadowlessMetres = BodyReachMetres },
            new("MOUTH") { Transparent = true, Texture = clear, ShadowlessMetres = BodyReachMetres },
        };
        Color(materials, look);
        return materials;
    }

    public static void Color(List<Material> body, Look look)
    {
        foreach (var material in body)
        {
            // FACE and MOUTH have no case of their own and take the skin's shade, so a renamed
            // part would silently get it too.
            material.ShadeTint = material.Name switch
            {
                "COSTUME" => UnlikeSkin(Shade(ClothShadeFactor, look.ClothShade)),
                "HAIR" => Shade(HairShadeFactor, look.HairShade),
                _ => Shade(SkinShadeFactor, look.SkinShade),
            };
        }

        if (body.Find(static m => m.Name == "SKIN") is { } skin)
        {
            (skin.Tint, skin.OutlineColor) = (look.Skin, LineColor(look.Skin));
        }

        if (body.Find(static m => m.Name == "HAIR") is { } scalp)
        {
            ColorHair(scalp, look);
        }
    }

    private static void ColorHair(Material hair, Look look)
    {
        hair.Tint = HairPainter.Tint(look.HairColor);
        hair.OutlineColor = LineColor(look.HairColor);
        (hair.ShadeTint, hair.Sheen) = (Shade(HairShadeFactor, look.HairShade), Sheens.Find(look.HairSheen));
    }

    private static Vector3 Shade(Vector3 usual, Color? color)
    {
        if (color is not { } chosen)
        {
            return usual;
        }

        // Dividing by the brightness keeps the hue and drops how dark the colour is: any mid grey
        // leaves the usual shade as it is. Pure red has light 0.30 and ends, after the blend and
        // the clamp, at factors 1.4, 0.45 and 0.45. The floor of 0.15 prevents a division by zero
        // for black.
        var parts = chosen.ToVector().AsVector3();
        float light = MathF.Max(0.15f, Vector3.Dot(parts, new(0.30f, 0.59f, 0.11f)));
        return usual * Vector3.Clamp(Vector3.Lerp(Vector3.One, parts / light, 0.6f), new(0.45f), new(1.4f));
    }

    /// <summary>Replaces a shade in which white cloth would look like skin.</summary>
    private static Vector3 UnlikeSkin(Vector3 shade)
    {
        var white = Engine.Color.FromParts(shade.X, shade.Y, shade.Z);
        var linen = OpaqueCloth.Of(white, white);
        return linen == white ? shade : ClothShadeFactor * linen.ToVector().AsVector3();
    }

    internal static Color LineColor(Color color)
    {
        var (hue, saturation, value) = color.ToHsv();
        // Lines keep roughly the hue but are dark: value runs from 0.12 to 0.32. Saturation 0.5
        // becomes 0.65, and from 0.625 on it stays at 0.75.
        return Engine.Color.FromHsv(hue - 8f, MathF.Min(0.75f, (saturation * 0.8f) + 0.25f), 0.12f + (value * 0.20f));
    }
}
