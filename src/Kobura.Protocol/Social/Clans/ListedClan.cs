/*
 * Describes one clan for the list in ClanPage. Texts start empty and President starts as a blank
 * ListedPlayer, so none of them is null by default.
 */
namespace Kobura.Protocol.Social;

public sealed class ListedClan
{
    public int Place { get; set; }

    public string Name { get; set; } = "";

    public string ShortName { get; set; } = "";

    /// <summary>Number of the clan's flag, from 1.</summary>
    public int Flag { get; set; }

    public long Score { get; set; }

    public int Members { get; set; }

    public ListedPlayer President { get; set; } = new();

    public DateTime Founded { get; set; }
}
