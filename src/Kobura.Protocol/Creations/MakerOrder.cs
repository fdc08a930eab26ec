namespace Kobura.Protocol.Creations;

/// <summary>The order of the ranking of makers.</summary>
public enum MakerOrder
{
    Likes,
    Favourites,
    Downloads,
    Made,
}
