using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A player in the room.</summary>
public sealed class RoomPlayer
{
    internal RoomPlayer(PlayerRow row) =>
        (Number, Account, RealName, IsAdmin, IsHidden) = (row.Number, row.Account, row.Name, row.IsAdmin, row.IsHidden);

    /// <summary>Names the player in this room; never given twice.</summary>
    public int Number { get; }

    /// <summary>Number of the account, by which the server knows the player. The name can change.</summary>
    public long Account { get; }

    /// <summary>The user name, vouched for by the server; none for blocked or hidden players.</summary>
    public string Name => IsHidden ? ListedPlayer.Nameless : RealName;

    /// <summary>The user name also of those, for the list in which they can be shown, reported or put out.</summary>
    public string RealName { get; internal set; }

    /// <summary>This player has blocked or hidden them. They have no avatar here, and the server tells nothing that they do.</summary>
    public bool IsHidden { get; internal set; }

    /// <summary>An administrator, vouched for by the server.</summary>
    public bool IsAdmin { get; }

    /// <summary>The connection broke, and the room keeps the place for a while.</summary>
    public bool IsAway { get; internal set; }
}
