namespace Kobura.Game.Places.Maps;

/// <summary>
/// The number of named places on a map that isn't built from an <see cref="IMapRecipe"/>. Mark a static field of this type with [Listed].
/// </summary>
internal sealed record PlaceCount(string Scene, Func<int> Count);
