using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// What the graphics card finishes a program for besides its traits: blending, and for one in software also whether the
/// texture's sides are powers of two.
/// </summary>
internal readonly record struct SurfaceKind(bool IsClear, bool IsEvenWide, bool IsEvenHigh)
{
    public static SurfaceKind Of(Material material, SurfaceTraits pass) =>
        (pass & (SurfaceTraits.Depth | SurfaceTraits.Hull)) != 0 || material.Texture is not { } texture
            ? new SurfaceKind(material.Transparent, false, false)
            : new SurfaceKind(material.Transparent, BitOperations.IsPow2(texture.Width), BitOperations.IsPow2(texture.Height));
}
