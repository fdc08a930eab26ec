using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed class RoomPlayer
{
    internal RoomPlayer(PlayerRow row) =>
        (Number, Account, RealName, IsAdmin, IsHidden) = (row.Number, row.Account, row.Name, row.IsAdmin, row.IsHidden);

    public int Number { get; }

    /// <summary>Number of the player's account, which identifies the player at the server. The name can change.</summary>
    public long Account { get; }

    /// <summary>The user name, confirmed by the server. Blocked and hidden players have a neutral name.</summary>
    public string Name => IsHidden ? ListedPlayer.Nameless : RealName;

    /// <summary>The user name, also for blocked and hidden players.</summary>
    public string RealName { get; internal set; }

    /// <summary>Whether this machine's player has blocked or hidden the other one. Hidden players have no avatar here.</summary>
    public bool IsHidden { get; internal set; }

    public bool IsAdmin { get; }

    /// <summary>Whether the player's connection is broken. The room keeps the place for a while.</summary>
    public bool IsAway { get; internal set; }
}
