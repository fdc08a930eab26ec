using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Properties besides <see cref="SurfaceTraits"/> for which the graphics card compiles a program of its own: blending and,
/// in software drawing, the way of reading the texture.
/// </summary>
internal readonly record struct SurfaceKind(bool IsClear, bool IsEvenWide = false, bool IsEvenHigh = false, bool Repeats = false, bool IsPixelated = false, bool IsDot = false)
{
    public static SurfaceKind Of(Material material, SurfaceTraits pass) =>
        (pass & (SurfaceTraits.Depth | SurfaceTraits.Hull)) != 0 || material.Texture is not { } texture
            ? new SurfaceKind(material.Transparent)
            : new SurfaceKind(
                material.Transparent, BitOperations.IsPow2(texture.Width), BitOperations.IsPow2(texture.Height),
                texture.Repeats, texture.Pixelated, texture is { Width: 1, Height: 1 });
}
