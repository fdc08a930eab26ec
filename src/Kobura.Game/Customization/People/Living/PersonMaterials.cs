using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The materials of one person; each person has its own, so that any code may change them.</summary>
internal static class PersonMaterials
{
    private const float Outline = 0.004f;

    public static Material Hair(Look look, Texture light) => new("HAIR")
    {
        Texture = light,
        Tint = look.HairColor.Shade(MathF.Min(1f / HairPainter.Base, 255f / Math.Max(look.HairColor.R, Math.Max(look.HairColor.G, look.HairColor.B)))),
        Outline = Outline,
        OutlineColor = Line(look.HairColor),
    };

    /// <summary>One for each part of a <see cref="BodyModel"/>'s meshes.</summary>
    public static List<Material> Body(Look look, Texture cloth, Material hair)
    {
        var scalp = hair.Copy();
        scalp.Outline = 0f;
        return
        [
            new Material("COSTUME") { Texture = cloth, Outline = Outline },
            new Material("SKIN") { Tint = look.Skin, Outline = Outline * 0.85f, OutlineColor = Line(look.Skin) },
            scalp,
            new Material("FACE") { Transparent = true },
            new Material("MOUTH") { Transparent = true },
        ];
    }

    /// <summary>Lines are a deep shade of what they surround; black ones look harsh.</summary>
    private static Color Line(Color color)
    {
        var (hue, saturation, value) = color.ToHsv();
        return Color.FromHsv(hue - 8f, MathF.Min(0.75f, (saturation * 0.8f) + 0.25f), 0.12f + (value * 0.20f));
    }
}
