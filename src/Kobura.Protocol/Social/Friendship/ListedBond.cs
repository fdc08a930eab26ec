namespace Kobura.Protocol.Social;

/// <summary>A bond of friendship, as one of the two sees it.</summary>
public sealed class ListedBond
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Whole days since both said yes.</summary>
    public int Days { get; set; }
}
