namespace Kobura.Game.Places.Maps;

/// <summary>How many named places a map without a recipe has. Mark a static one with [Listed].</summary>
internal sealed record PlaceCount(string Scene, Func<int> Count);
