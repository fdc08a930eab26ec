using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The hour whose light lies over a world; its clocks show it.</summary>
public sealed class HourOfDay : WorldSystem
{
    /// <summary>0 to 24.</summary>
    public float Now { get; set; }
}
