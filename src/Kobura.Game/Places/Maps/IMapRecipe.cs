namespace Kobura.Game.Places.Maps;

/// <summary>The parts of a map's description that a <see cref="Journey"/> uses.</summary>
internal interface IMapRecipe
{
    int NamedPlaceCount { get; }
}
