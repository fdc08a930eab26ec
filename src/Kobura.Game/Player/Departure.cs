namespace Kobura.Game.Player;

/// <summary>What happens before the player leaves a map. Mark a static one with [Listed].</summary>
/// <param name="Leaves">Called with whether the player goes on to another map, and not back to the start menu.</param>
public sealed record Departure(Action<bool> Leaves);
