using System.Numerics;

namespace Kobura.Engine;

/// <summary>How light falls on a surface.</summary>
public enum Shading
{
    /// <summary>Flat bands of light and shadow.</summary>
    Toon,

    /// <summary>Always fully lit.</summary>
    Unlit,

    /// <summary>Moving water.</summary>
    Water,

    /// <summary>A breath of shade or light on other things: always fully lit, and as clear as the opacity of the mesh's colours. The material must be transparent.</summary>
    Film,

    /// <summary>
    /// Hair on a skeleton: a ring of light lies around the crown. The texture's opacity says how far each strand carries it.
    /// </summary>
    Hair,

    /// <summary>
    /// Picture cards that turn to the viewer and sway: leaves. All four corners of a card lie at its middle; their
    /// texture coordinates tell how far they go to the side and up, in metres. They overlap a lot, so no shadows fall on them.
    /// </summary>
    Leaves,
}

/// <summary>What a surface looks like. Things that share a material share changes to it: copy it to change one.</summary>
public sealed class Material(string name)
{
    public string Name { get; set; } = name;

    public Shading Shading { get; set; }

    public Color Tint { get; set; } = Color.White;

    public Texture? Texture { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Vector2 TextureOffset { get; set; }

    /// <summary>
    /// The texture lies over the world like a carpet, whatever the mesh's coordinates say. <see cref="TextureScale"/> is
    /// then how often it repeats in a metre.
    /// </summary>
    public bool FromAbove { get; set; }

    /// <summary>Light that the surface gives off; shines by night.</summary>
    public Color Emission { get; set; } = Color.Black;

    /// <summary>Drawn after all else and blended by its opacity.</summary>
    public bool Transparent { get; set; }

    /// <summary>Drawn after all else that is transparent: a wide pane below or behind a text would cover it with its nearest edge before the eyes.</summary>
    public bool IsWriting { get; set; }

    /// <summary>Pixels with less opacity are left out; 0 draws all.</summary>
    public float Cutoff { get; set; }

    public bool TwoSided { get; set; }

    /// <summary>No <see cref="Camera.Cuts"/> go through it, as through bodies: what people wear.</summary>
    public bool StaysWhole { get; set; }

    /// <summary>0 for cloth and stone, 1 for polished things: size of the bright spot.</summary>
    public float Gloss { get; set; }

    /// <summary>From 0 for dry to 1 for ground in the rain, which mirrors the sky, most of all in puddles.</summary>
    public float Wetness { get; set; }

    /// <summary>Metres towards the sun within which nothing that moves shades it: keeps people free of their own hard shadows.</summary>
    public float ClearOfShadow { get; set; }

    /// <summary>Colours what faces away from the sun on bodies that bend; above 1 brightens. Skin glows warm there.</summary>
    public Vector3 ShadeTint { get; set; } = Vector3.One;

    /// <summary>What hair mirrors besides its ring of light; null for nothing.</summary>
    public Sheen? Sheen { get; set; }

    /// <summary>Width of the dark outline in metres at 3 m distance; 0 for none.</summary>
    public float Outline { get; set; }

    /// <summary>Metres within which it has its outline, unless <see cref="Quality"/> ends that earlier.</summary>
    public float OutlineReach { get; set; } = float.MaxValue;

    public Color OutlineColor { get; set; } = Color.FromHex("#2B2233");

    public Material Copy() => (Material)MemberwiseClone();

    /// <summary>The same number for all that look alike, and rarely for others.</summary>
    internal int LookNumber => HashCode.Combine(Tint, Texture, Gloss, Shading, OutlineColor, Emission, Wetness);

    /// <summary>True if things of the two look the same, so that they can be drawn together.</summary>
    internal bool LooksLike(Material other) =>
        this == other
        || (Tint == other.Tint && Texture == other.Texture && Gloss == other.Gloss && Wetness == other.Wetness && Shading == other.Shading && Emission == other.Emission
            && TextureScale == other.TextureScale && TextureOffset == other.TextureOffset && FromAbove == other.FromAbove
            && Transparent == other.Transparent && Cutoff == other.Cutoff && TwoSided == other.TwoSided && StaysWhole == other.StaysWhole && ShadeTint == other.ShadeTint
            && ClearOfShadow == other.ClearOfShadow && Sheen == other.Sheen && Outline == other.Outline && OutlineColor == other.OutlineColor);
}
