using Kobura.Engine;

namespace Kobura.Stage.Models;

public sealed class HourOfDay : WorldSystem
{
    public float Now { get; set; }
}
