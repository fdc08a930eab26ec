/*
 * Tracks the open connections of each account, oldest first, in a dictionary whose lock also
 * guards the lists in it. Add and Remove change the lists. Methods that act on visitors or rooms
 * loop over a copy from Of, so they hold no lock while they call out, and may still reach a
 * visitor that has just been removed.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

/// <summary>Limits the connections of each account, and passes changes of accounts on to them.</summary>
public sealed class Connections(RoomsOptions options, IRooms rooms)
{
    private readonly Dictionary<long, List<Visitor>> _visitorsByAccount = [];

    public void Add(Visitor visitor)
    {
        Visitor? oldest = null;
        lock (_visitorsByAccount)
        {
            if (!_visitorsByAccount.TryGetValue(visitor.Account, out var all))
            {
                _visitorsByAccount.Add(visitor.Account, all = []);
            }

            // A new connection is let in at the cost of the oldest: with a limit of 3, the fourth
            // pushes out the first.
            if (all.Count >= options.MostConnectionsPerPlayer)
            {
                oldest = all[0];
                all.RemoveAt(0);
            }

            all.Add(visitor);
        }

        // Started outside the lock and not awaited, so Add may return before the old connection
        // has ended.
        _ = oldest?.Disconnect();
    }

    public void Remove(Visitor visitor)
    {
        lock (_visitorsByAccount)
        {
            // Does nothing for a visitor that Add has already pushed out. The list goes with its
            // last visitor, so that accounts without connections take no space.
            if (_visitorsByAccount.TryGetValue(visitor.Account, out var all) && all.Remove(visitor) && all.Count == 0)
            {
                _visitorsByAccount.Remove(visitor.Account);
            }
        }
    }

    public void UpdateAccount(Player player)
    {
        foreach (var visitor in Of(player.Id))
        {
            visitor.UpdateAccount(player);
        }

        // Called even if the account has no connection, as a member's place can outlive one.
        rooms.UpdateAccount(player);
    }

    public void Ban(long account, DateTime until)
    {
        foreach (var visitor in Of(account))
        {
            // The end of the ban is set before the visitor is put out of the room. The connection
            // itself isn't closed here.
            visitor.BanEnds = until;
            visitor.Room?.PutOut(visitor);
        }
    }

    public void BlockGuest(long guest, long host)
    {
        foreach (var visitor in Of(host))
        {
            visitor.Block(guest);
            visitor.Room?.UpdateSight(visitor, guest);
        }

        // The guest is put out only of rooms that this host created, and moderators stay even
        // there.
        foreach (var visitor in Of(guest).Where(v => v.Room?.Creator == host && !v.IsModerator))
        {
            visitor.Room?.PutOut(visitor);
        }
    }

    /// <summary>The account keeps its places in rooms that it hosts.</summary>
    public void LeaveOtherRooms(Visitor who)
    {
        foreach (var visitor in Of(who.Account).Where(v => v != who))
        {
            visitor.Room?.GiveUpPlace(visitor);
        }
    }

    public void Unblock(long player, long other)
    {
        foreach (var visitor in Of(player).Where(v => v.BlockedAccounts.Contains(other)))
        {
            visitor.Unblock(other);
            visitor.Room?.UpdateSight(visitor, other);
        }
    }

    public void Disconnect(long account, IReadOnlyCollection<string>? butDevices = null)
    {
        // Without a list of devices the comparison is null != true, so all connections of the
        // account are closed.
        foreach (var visitor in Of(account).Where(v => butDevices?.Contains(v.Device) != true))
        {
            _ = visitor.Disconnect();
        }
    }

    public Room? RoomOf(long account, string edition)
    {
        lock (_visitorsByAccount)
        {
            // Gives the room of the oldest connection that matches; private lobbies are passed
            // over.
            return _visitorsByAccount.GetValueOrDefault(
                account)?.Find(v => v is { Room: not null, IsGone: false, Lobby: { IsPrivate: false } lobby } && lobby.Edition == edition)?.Room;
        }
    }

    /// <summary>
    /// Takes the newest connection that is in a lobby, and private lobbies count here.
    /// </summary>
    public string? LobbyNameOf(long account) => Of(account).LastOrDefault(static v => v is { IsGone: false, Lobby: not null })?.Lobby?.Name;

    private Visitor[] Of(long account)
    {
        lock (_visitorsByAccount)
        {
            return [.. _visitorsByAccount.GetValueOrDefault(account) ?? []];
        }
    }
}
