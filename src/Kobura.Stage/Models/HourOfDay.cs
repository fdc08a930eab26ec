using Kobura.Engine;

namespace Kobura.Stage.Models;

public sealed class HourOfDay : WorldSystem
{
    /// <summary>The hour, from 0 to 24.</summary>
    public float Now { get; set; }
}
