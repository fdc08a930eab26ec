using System.Numerics;

namespace Kobura.Engine;

public enum Shading
{
    /// <summary>Flat bands of light and shadow.</summary>
    Toon,

    Unlit,

    Water,

    /// <summary>
    /// A thin film of shade or light on other things, always fully lit. The opacity of the mesh's colours applies. The material
    /// must be transparent.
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

/// <summary>The look of a surface. A change affects all things that share the material; copy it to change only one of them.</summary>
public sealed class Material(string name)
{
    public string Name { get; set; } = name;

    public Shading Shading { get; set; }

    public Color Tint { get; set; } = Color.White;

    public Texture? Texture { get; set; }

    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Vector2 TextureOffset { get; set; }

    /// <summary>
    /// Whether the texture lies over the world like a carpet, without using the mesh's coordinates. <see cref="TextureScale"/>
    /// is then the number of repetitions in a metre.
    /// </summary>
    public bool FromAbove { get; set; }

    /// <summary>Colour of the light that the surface gives off at night.</summary>
    public Color Emission { get; set; } = Color.Black;

    /// <summary>Whether the material is drawn after solid ones and blended by its opacity.</summary>
    public bool Transparent { get; set; }

    /// <summary>
    /// Whether the material is drawn after all other transparent ones. For texts, which a large pane behind them could cover
    /// otherwise.
    /// </summary>
    public bool IsWriting { get; set; }

    /// <summary>Least opacity of a drawn pixel; 0 draws all pixels.</summary>
    public float Cutoff { get; set; }

    public bool TwoSided { get; set; }

    /// <summary>Whether <see cref="Camera.Cuts"/> leave the material whole. For worn things.</summary>
    public bool StaysWhole { get; set; }

    /// <summary>Size of the bright spot: 0 for cloth and stone, 1 for polished things.</summary>
    public float Gloss { get; set; }

    /// <summary>
    /// Wetness from 0 (dry) to 1 (ground in the rain). Wet ground reflects the sky, most of all in puddles. Below 0 snow lies on the
    /// surface, which it covers at -1.
    /// </summary>
    public float Wetness { get; set; }

    /// <summary>
    /// Metres towards the sun within which no moving thing throws a shadow on the surface. It keeps people free of their own
    /// hard shadows.
    /// </summary>
    public float ClearOfShadow { get; set; }

    /// <summary>Factor for the colour of a skinned mesh where it faces away from the sun; above 1 brightens. It gives people a warm glow.</summary>
    public Vector3 ShadeTint { get; set; } = Vector3.One;

    /// <summary>Colours that hair reflects besides its ring of light; null for none.</summary>
    public Sheen? Sheen { get; set; }

    /// <summary>Width of the dark outline in metres at 3 m distance; 0 for none.</summary>
    public float Outline { get; set; }

    /// <summary>Metres up to which the outline is visible. <see cref="Quality"/> may set a lower limit.</summary>
    public float OutlineReach { get; set; } = float.MaxValue;

    public Color OutlineColor { get; set; } = Color.FromHex("#2B2233");

    public Material Copy() => (Material)MemberwiseClone();

    /// <summary>A number that is equal for materials with the same look, and rarely for others.</summary>
    internal int LookNumber => HashCode.Combine(Tint, Texture, Gloss, Shading, OutlineColor, Emission, Wetness);

    /// <summary>Whether two materials look the same, so that their things can be drawn together.</summary>
    internal bool LooksLike(Material other) =>
        this == other
        || (Tint == other.Tint && Texture == other.Texture && Gloss == other.Gloss && Wetness == other.Wetness && Shading == other.Shading && Emission == other.Emission
            && TextureScale == other.TextureScale && TextureOffset == other.TextureOffset && FromAbove == other.FromAbove
            && Transparent == other.Transparent && Cutoff == other.Cutoff && TwoSided == other.TwoSided && StaysWhole == other.StaysWhole && ShadeTint == other.ShadeTint
            && ClearOfShadow == other.ClearOfShadow && Sheen == other.Sheen && Outline == other.Outline && OutlineColor == other.OutlineColor);
}
