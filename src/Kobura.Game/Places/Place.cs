using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A spot of the map that has a meaning. It lies on the floor, where somebody can stand.</summary>
public sealed class Place : Component
{
    /// <summary>What it is good for, in the words of the girls' needs, such as "CLASS_ROOM" or "GYM"; may be empty.</summary>
    public string Kind { get; set; } = "";
}
