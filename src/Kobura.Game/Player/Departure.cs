namespace Kobura.Game.Player;

/// <summary>An action before the player leaves a map. Mark a static field of this type with [Listed].</summary>
/// <param name="Leaves">Called with true for another map, and with false for the start menu.</param>
public sealed record Departure(Action<bool> Leaves);
