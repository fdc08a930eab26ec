using System.Numerics;

namespace Kobura.Engine;

public enum Shading
{
    Toon,

    Unlit,

    Water,

    /// <summary>
    /// A thin film on other things, always fully lit. The colours of the mesh set its opacity, and the material must be transparent.
    /// </summary>
    Film,

    /// <summary>Hair on a skeleton, with a ring of light around the head. The texture's opacity moves the ring up or down on each strand.</summary>
    Hair,

    /// <summary>
    /// Leaves: picture cards that turn to the viewer and sway. All four corners of a card lie at its middle. Their texture
    /// coordinates give the distance to the side and up, in metres. Cards overlap a lot, so no shadows fall on them.
    /// </summary>
    Leaves,
}

/// <summary>A change affects all things that share the material. To change only one thing, give it a copy.</summary>
public sealed class Material(string name)
{
    public string Name { get; set; } = name;

    public Shading Shading { get; set; }

    public Color Tint { get; set; } = Color.White;

    public Texture? Texture { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Vector2 TextureOffset { get; set; }

    /// <summary>
    /// Whether the texture lies over the world like a carpet. <see cref="TextureScale"/> is then the number of repetitions in a metre.
    /// </summary>
    public bool FromAbove { get; set; }

    /// <summary>Colour of the light that the surface gives off at night.</summary>
    public Color Emission { get; set; } = Color.Black;

    public bool Transparent { get; set; }

    /// <summary>Drawn after all other transparent materials, because a large pane behind a text could cover it otherwise.</summary>
    public bool IsText { get; set; }

    /// <summary>Least opacity of a drawn pixel; 0 draws all pixels.</summary>
    public float Cutoff { get; set; }

    public bool TwoSided { get; set; }

    /// <summary>Whether <see cref="Camera.Cuts"/> leave the material whole, as for worn things.</summary>
    public bool StaysWhole { get; set; }

    /// <summary>Size of the bright spot: 0 for cloth and stone, 1 for polished things.</summary>
    public float Gloss { get; set; }

    /// <summary>From 0 (dry) to 1 (wet). Negative for snow, which is thickest at -1.</summary>
    public float Wetness { get; set; }

    /// <summary>
    /// Distance towards the sun within which no moving thing throws a shadow on the surface. It keeps people free of their own hard shadows.
    /// </summary>
    public float ShadowlessMetres { get; set; }

    /// <summary>Factor for the colour of a skinned mesh where it faces away from the sun.</summary>
    public Vector3 ShadeTint { get; set; } = Vector3.One;

    public Sheen? Sheen { get; set; }

    /// <summary>Width in metres on a thing 3 m away. It grows with the distance, to look equally thin. 0 for none.</summary>
    public float Outline { get; set; }

    public float OutlineReachMetres { get; set; } = float.MaxValue;

    public Color OutlineColor { get; set; } = Color.FromHex("#2B2233");

    public Material Copy() => (Material)MemberwiseClone();

    internal int LookHash => HashCode.Combine(Tint, Texture, Gloss, Shading, OutlineColor, Emission, Wetness);

    internal bool LooksLike(Material other) =>
        this == other
        || (Tint == other.Tint && Texture == other.Texture && Gloss == other.Gloss && Wetness == other.Wetness && Shading == other.Shading && Emission == other.Emission
            && TextureScale == other.TextureScale && TextureOffset == other.TextureOffset && FromAbove == other.FromAbove
            && Transparent == other.Transparent && Cutoff == other.Cutoff && TwoSided == other.TwoSided && StaysWhole == other.StaysWhole && ShadeTint == other.ShadeTint
            && ShadowlessMetres == other.ShadowlessMetres && Sheen == other.Sheen && Outline == other.Outline && OutlineColor == other.OutlineColor);
}
