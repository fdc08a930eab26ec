namespace Kobura.Protocol.Social;

/// <summary>A bond of friendship, from the view of one of the two players.</summary>
public sealed class ListedBond
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Age of the bond in whole days.</summary>
    public int Days { get; set; }
}
