/*
 * Pairs each surface finish with its material and sorts the finishes by how meshes must treat
 * them. The materials sit in an array that is indexed by the enumeration's number. MeshCutter asks
 * IsSmall and CanBeFloor when it splits a model.
 */
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Finishes
{
    // In the order of the enumeration.
    private static readonly Material[] All =
    [
        new("matte"),
        new("airy"),
        new("meadow") { Texture = GroundPictures.Meadow(), FromAbove = true, TextureScale = new(0.22f) },
        new("paving") { Texture = GroundPictures.Slabs(), FromAbove = true, TextureScale = new(0.2f) },
        new("boards") { Texture = GroundPictures.Boards(), FromAbove = true, TextureScale = new(0.4f), Shading = Shading.Unlit, Tint = Color.FromHex("#FFF6EC") },
        new("linoleum") { Texture = GroundPictures.Squares(), FromAbove = true, TextureScale = new(0.5f), Shading = Shading.Unlit, Tint = Color.FromHex("#FFF6EC") },
        new("sunlight") { Shading = Shading.Film, Transparent = true },
        new("moonlight") { Shading = Shading.Film, Transparent = true, Tint = Color.White with { A = 0 } },
        new("footing") { Shading = Shading.Film, Transparent = true, Tint = Color.FromHex("#3B2A4E") },
        new("small"),
        new("inner") { Shading = Shading.Unlit, Tint = Color.FromHex("#FFF6EC") },
        new("bulb") { Shading = Shading.Unlit },
        new("pane") { Gloss = 0.6f },
        new("lit pane") { Gloss = 0.6f, Emission = Color.FromHex("#E08F38") },
        new("glow") { Shading = Shading.Unlit },
        new("glass") { Transparent = true, Tint = Color.FromHex("#DDF2F833"), TwoSided = true, Gloss = 1f },
        new("glint") { Shading = Shading.Film, Transparent = true, TwoSided = true },
        new("water") { Shading = Shading.Water, Tint = Color.FromHex("#6FC3D6") },
        new("painted"),
    ];

    /// <summary>
    /// Only the position links the two: Paving has number 3, so it gets the fourth entry. A finish
    /// added without a material shifts the later ones or runs past the end.
    /// </summary>
    public static Material Material(this Finish finish) => All[(int)finish];

    /// <summary>
    /// MeshCutter cuts these into squares of at most 24 metres and doesn't mark them as seen from
    /// afar.
    /// </summary>
    public static bool IsSmall(this Finish finish) => finish is Finish.Small or Finish.Footing;

    /// <summary>
    /// For these, MeshCutter keeps the triangles that face up in memory, even in models that aren't
    /// lasting.
    /// </summary>
    public static bool CanBeFloor(this Finish finish) =>
        finish is Finish.Airy or Finish.Inner or Finish.Meadow or Finish.Paving or Finish.Boards or Finish.Linoleum;

    public static bool CastsShadow(this Finish finish) => finish is Finish.Matte or Finish.Pane or Finish.LitPane or Finish.Painted;
}
