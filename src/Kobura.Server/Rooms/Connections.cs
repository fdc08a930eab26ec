using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

/// <summary>Limits the connections of each account, and passes changes of accounts on to them.</summary>
public sealed class Connections(RoomsOptions options, IRooms rooms)
{
    private readonly Dictionary<long, List<Visitor>> _ofAccount = [];

    /// <summary>Closes the oldest connection over the limit. A game that crashed may still hold some.</summary>
    public void Add(Visitor visitor)
    {
        Visitor? oldest = null;
        lock (_ofAccount)
        {
            if (!_ofAccount.TryGetValue(visitor.Account, out var all))
            {
                _ofAccount.Add(visitor.Account, all = []);
            }

            if (all.Count >= options.ConnectionsOfPlayer)
            {
                oldest = all[0];
                all.RemoveAt(0);
            }

            all.Add(visitor);
        }

        _ = oldest?.SendAway();
    }

    public void Remove(Visitor visitor)
    {
        lock (_ofAccount)
        {
            if (_ofAccount.TryGetValue(visitor.Account, out var all) && all.Remove(visitor) && all.Count == 0)
            {
                _ofAccount.Remove(visitor.Account);
            }
        }
    }

    /// <summary>The account has another name or other rights, or hides something.</summary>
    public void Renew(Player player)
    {
        foreach (var visitor in Of(player.Id))
        {
            visitor.Renew(player);
        }

        rooms.Renew(player);
    }

    /// <summary>From now on the account gets into no room, and it is put out of those that it is in.</summary>
    public void Ban(long account, DateTime until)
    {
        foreach (var visitor in Of(account))
        {
            visitor.BanEnds = until;
            visitor.Room?.PutOut(visitor);
        }
    }

    /// <summary>The host has blocked the guest: neither seen nor heard any more, and put out of the room that the host has opened.</summary>
    public void PutOut(long guest, long host)
    {
        foreach (var visitor in Of(host))
        {
            visitor.Block(guest);
            visitor.Room?.LookAgain(visitor, guest);
        }

        foreach (var visitor in Of(guest).Where(v => v.Room?.Creator == host && !v.IsModerator))
        {
            visitor.Room?.PutOut(visitor);
        }
    }

    /// <summary>Has the visitor's account give up its places in other rooms.</summary>
    public void LeaveOthers(Visitor who)
    {
        foreach (var visitor in Of(who.Account).Where(v => v != who))
        {
            visitor.Room?.GiveUpPlace(visitor);
        }
    }

    /// <summary>The player doesn't block the other one any more.</summary>
    public void Hear(long player, long other)
    {
        foreach (var visitor in Of(player).Where(v => v.Blocked.Contains(other)))
        {
            visitor.Hear(other);
            visitor.Room?.LookAgain(visitor, other);
        }
    }

    /// <summary>Ends the account's connections, but for those of these devices. Devices that were logged out can still be in a room.</summary>
    public void SendAway(long account, IReadOnlyCollection<string>? butDevices = null)
    {
        foreach (var visitor in Of(account).Where(v => butDevices?.Contains(v.Device) != true))
        {
            _ = visitor.SendAway();
        }
    }

    /// <summary>The room of that edition in which the account is now, or null.</summary>
    public Room? RoomOf(long account, string edition)
    {
        lock (_ofAccount)
        {
            return _ofAccount.GetValueOrDefault(
                account)?.Find(v => v is { Room: not null, IsGone: false, Lobby: { IsPrivate: false } lobby } && lobby.Edition == edition)?.Room;
        }
    }

    /// <summary>The lobby in which the account is, or out of which it went into its room.</summary>
    public string? LobbyOf(long account) => Of(account).LastOrDefault(static v => v is { IsGone: false, Lobby: not null })?.Lobby?.Name;

    private Visitor[] Of(long account)
    {
        lock (_ofAccount)
        {
            return [.. _ofAccount.GetValueOrDefault(account) ?? []];
        }
    }
}
