namespace Kobura.Game.Places.Maps;

internal interface IMapRecipe
{
    int NamedPlaceCount { get; }
}
