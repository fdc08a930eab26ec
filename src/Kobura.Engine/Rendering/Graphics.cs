namespace Kobura.Engine;

/// <summary>How the world is drawn: settings for the whole picture. Without a window nothing happens.</summary>
public sealed class Graphics : WorldSystem
{
    public Quality Quality { get; set; } = Quality.High;

    /// <summary>Colours of the finished picture; the interface stays as it is.</summary>
    public ColorFilter Filter { get; set; } = ColorFilter.None;

    /// <summary>Makes the picture coarser for as long as the machine can't keep up: 1 is <see cref="Quality.Scale"/>, less is coarser.</summary>
    internal float Ease { get; set; } = 1f;
}
