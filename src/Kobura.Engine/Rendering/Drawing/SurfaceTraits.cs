namespace Kobura.Engine;

/// <summary>What a drawing program must be able to do; there is one for each combination in use.</summary>
[Flags]
internal enum SurfaceTraits
{
    Skinned = 1,
    Textured = 2,
    Unlit = 4,
}
