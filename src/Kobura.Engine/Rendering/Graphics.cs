namespace Kobura.Engine;

/// <summary>How the world is shown: settings for the whole picture and its window. Without a window nothing happens.</summary>
public sealed class Graphics : WorldSystem
{
    public Quality Quality { get; set; } = Quality.High;

    /// <summary>Colours of the finished picture; the interface stays as it is.</summary>
    public ColorFilter Filter { get; set; } = ColorFilter.None;

    /// <summary>Most pictures a second.</summary>
    public int FrameLimit { get; set; } = 60;

    /// <summary>Fills the whole screen; F11 turns it on and off too.</summary>
    public bool IsFullScreen { get; set; }

    /// <summary>Makes the picture coarser for as long as the machine can't keep up: 1 is <see cref="Quality.Scale"/>, less is coarser.</summary>
    internal float Ease { get; set; } = 1f;
}
