using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A way through the map. Its points are the children of its object, in order.</summary>
public sealed class WaypointPath : Component
{
    /// <summary>After the last point comes the first.</summary>
    public bool Loop { get; set; }
}
