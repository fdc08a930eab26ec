namespace Kobura.Engine;

public sealed record WindowSettings
{
    public string Title { get; init; } = "Kobura";

    public Picture? Icon { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool Multisampling { get; init; }

    public int MostFramesPerSecond { get; init; } = int.MaxValue;

    /// <summary>The window closes after this time; null leaves that to the player.</summary>
    public float? PlaySeconds { get; init; }

    /// <summary>File for a picture of the last frame. If set, frames run as fast as possible, and each counts as a thirtieth of a second.</summary>
    public string? LastPictureFile { get; init; }
}
