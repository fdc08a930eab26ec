/*
 * Describes a player in the room; number, account and admin flag are fixed, the rest can change.
 */
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed class RoomPlayer
{
    internal RoomPlayer(PlayerRow row) =>
        (Number, Account, RealName, IsAdmin, IsHidden) = (row.Number, row.Account, row.Name, row.IsAdmin, row.IsHidden);

    public int Number { get; }

    public long Account { get; }

    /// <summary>
    /// Follows IsHidden at each read; RealName is kept, so the name returns once the player is no
    /// longer hidden.
    /// </summary>
    public string Name => IsHidden ? ListedPlayer.Nameless : RealName;

    public string RealName { get; internal set; }

    /// <summary>Whether this machine's player has blocked or hidden this one.</summary>
    public bool IsHidden { get; internal set; }

    public bool IsAdmin { get; }

    public bool HasLostConnection { get; internal set; }
}
