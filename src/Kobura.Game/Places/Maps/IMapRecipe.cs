namespace Kobura.Game.Places.Maps;

/// <summary>What a <see cref="Journey"/> needs to know about its map.</summary>
internal interface IMapRecipe
{
    int NamedPlaceCount { get; }
}
