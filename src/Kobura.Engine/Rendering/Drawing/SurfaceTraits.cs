namespace Kobura.Engine;

/// <summary>What a drawing program must be able to do; there is one for each combination in use.</summary>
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

    /// <summary>Only the outline around a thing.</summary>
    Hull = 64,

    /// <summary>Bends with two bones instead of four, which can't be seen from afar.</summary>
    Rough = 512,

    /// <summary>Has a bright spot.</summary>
    Glossy = 1024,

    /// <summary>Leaves out clear pixels.</summary>
    Cut = 2048,

    /// <summary>Cards that turn to the viewer.</summary>
    Leaves = 4096,

    /// <summary>The texture lies over the world.</summary>
    Above = 8192,

    /// <summary>The colours' opacity makes it clear.</summary>
    Film = 16384,

    /// <summary>A ring of light lies around the head.</summary>
    Hair = 32768,

    /// <summary>Lamps shine.</summary>
    Lamps = 256,

    /// <summary>Only how far away it is, for shadows.</summary>
    Depth = 128,
}
