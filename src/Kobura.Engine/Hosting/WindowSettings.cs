namespace Kobura.Engine;

public sealed record WindowSettings
{
    public string Title { get; init; } = "Kobura";

    public Picture? Icon { get; init; }

    /// <summary>Width in the desktop's units. The window gets smaller on a small screen.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Whether the graphics card smooths edges by multisampling. It can't change while the window is open.</summary>
    public bool Multisampling { get; init; }

    /// <summary>Highest frame rate, to try how the game plays on a slow machine.</summary>
    public int MostFrames { get; init; } = int.MaxValue;

    /// <summary>Seconds of play after which the window closes; null waits for the player to close it.</summary>
    public float? Seconds { get; init; }

    /// <summary>File for the last picture. Frames then run as fast as possible, each a thirtieth of a second long.</summary>
    public string? Shot { get; init; }
}
