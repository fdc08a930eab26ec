/*
 * Holds one maker's place in a ranking, with the four counts that MakerOrder names; it computes
 * nothing itself.
 */
namespace Kobura.Protocol.Creations;

public sealed class MakerRow
{
    public int Rank { get; set; }

    public string Name { get; set; } = "";

    public int Likes { get; set; }

    public int Favourites { get; set; }

    public int Downloads { get; set; }

    /// <summary>Number of the maker's public creations.</summary>
    public int Made { get; set; }
}
