namespace Kobura.Protocol.Social;

public sealed class ListedBond
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Age of the bond in whole days.</summary>
    public int Days { get; set; }
}
