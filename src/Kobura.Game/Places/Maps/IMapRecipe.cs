namespace Kobura.Game.Places.Maps;

/// <summary>What a <see cref="Journey"/> knows of the recipe of its map.</summary>
internal interface IMapRecipe
{
    int NamedPlaces { get; }
}
