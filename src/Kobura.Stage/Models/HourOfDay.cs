using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The time of day that the clocks of a world show.</summary>
public sealed class HourOfDay : WorldSystem
{
    /// <summary>The hour, from 0 to 24.</summary>
    public float Now { get; set; }
}
