namespace Kobura.Engine;

/// <summary>How the window opens and how long it plays.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "Kobura";

    /// <summary>Shown by the desktop for the window.</summary>
    public Picture? Icon { get; init; }

    /// <summary>In the desktop's units; the window gets smaller where the screen is.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Smooth edges by the graphics card's own means; can't be changed while the window is open.</summary>
    public bool Multisampling { get; init; }

    /// <summary>Pictures a second that are never exceeded, to try how the game plays on a slow machine.</summary>
    public int MostFrames { get; init; } = int.MaxValue;

    /// <summary>Ends after that many seconds of game time; null plays until the player closes the window.</summary>
    public float? Seconds { get; init; }

    /// <summary>Saves the last picture there. Frames then run as fast as they come, each a thirtieth of a second long.</summary>
    public string? Shot { get; init; }
}
