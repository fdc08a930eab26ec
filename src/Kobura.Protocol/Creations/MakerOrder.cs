namespace Kobura.Protocol.Creations;

/// <summary>What counts in the ranking of makers.</summary>
public enum MakerOrder
{
    Likes,
    Favourites,
    Downloads,
    Made,
}
