namespace Kobura.Engine;

/// <summary>Each combination in use has its own shader program.</summary>
[Flags]
internal enum SurfaceTraits
{
    None = 0,
    Skinned = 1,
    Textured = 2,
    Unlit = 4,
    Water = 8,
    Shadowed = 16,
    Soft = 32,

    /// <summary>Draws only the outline around a thing.</summary>
    Hull = 64,

    /// <summary>Bends with two bones instead of four. The difference is invisible from afar.</summary>
    Rough = 512,

    /// <summary>Can reflect the sun, be wet or lie under snow.</summary>
    Glossy = 1024,

    /// <summary>Leaves out transparent pixels.</summary>
    Cut = 2048,

    Leaves = 4096,

    Above = 8192,

    Film = 16384,

    Hair = 32768,

    Lamps = 256,

    Depth = 128,
}
