using System.Collections.Concurrent;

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

    /// <summary>True while a window shows the world.</summary>
    public bool HasWindow { get; internal set; }

    /// <summary>Worlds that wait for their picture.</summary>
    internal ConcurrentQueue<World> Studios { get; } = [];

    /// <summary>
    /// Draws another world once, beside this one, for its cameras that have a texture and a
    /// <see cref="Camera.Photographed"/>. It must stand still until then, and ends with it. May be called on any thread; without a window
    /// nothing comes.
    /// </summary>
    public void Photograph(World studio) => Studios.Enqueue(studio);

    /// <summary>Makes the picture coarser for as long as the machine can't keep up: 1 is <see cref="Quality.Scale"/>, less is coarser.</summary>
    internal float Ease { get; set; } = 1f;
}
