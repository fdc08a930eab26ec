using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// The return of players after a lost connection or a restart of the server.
public sealed partial class Room
{
    private const long MostRestoreMilliseconds = 10_000;

    // By account. The times are milliseconds on the room's clock.
    private readonly Dictionary<long, (int Number, long Until)> _awaitedPlayers = [];

    private long _restoresUntil;

    internal void AwaitPlayers(IReadOnlyDictionary<long, int> players, int lastNumber)
    {
        (_highestNumber, _restoresUntil) = (lastNumber, Now + MostRestoreMilliseconds);
        foreach (var (account, number) in players)
        {
            AwaitReturn(account, number);
        }
    }

    internal void StopAwaitingHost()
    {
        lock (_gate)
        {
            _awaitedPlayers.Remove(_creator);
            CloseIfOver();
        }
    }

    private void AwaitReturn(long account, int number) => _awaitedPlayers[account] = (number, Now + (long)_options.ReturnTimeout.TotalMilliseconds);

    /// <summary>
    /// Closes an empty room, but not while its host may return after a break. A closed room would be opened again with what the host's game sends,
    /// and that is less certain than the server's own list of players and buildings.
    /// </summary>
    private void CloseIfOver()
    {
        if (!IsClosed && _members.Count == 0 && !_awaitedPlayers.ContainsKey(_creator))
        {
            IsClosed = _listingChanged = true;
        }
    }

    private void ForgetLatePlayers(long now)
    {
        foreach (var (account, place) in _awaitedPlayers)
        {
            if (place.Until <= now)
            {
                _awaitedPlayers.Remove(account);
            }
        }

        CloseIfOver();
    }

    /// <summary>Restores buildings that the host's game has kept. Newer ones in their places stay.</summary>
    public RoomRefusal Refill(Visitor who, string? document, byte[]? entries, bool isLast) => RunAsMember(who, member =>
    {
        if (DocumentKind.Find(document) is not { } kind || DocumentEntry.Read(entries, kind) is not { } old)
        {
            return RoomRefusal.Malformed;
        }

        if (member.Account != _creator)
        {
            return RoomRefusal.NotYours;
        }

        if (who.MayNotBuild)
        {
            return RoomRefusal.Banned;
        }

        var built = _documents[kind];
        foreach (var entry in old.Where(e => !e.IsGone && built[e.Number] is null && built.Count < kind.MostEntries && _buildingWeight < BuildingLimits.MostRoomWeight))
        {
            Put(built, entry with { Maker = MakerOf(member, entry) });
        }

        if (isLast)
        {
            _restoresUntil = 0;
            foreach (var other in _members.Values)
            {
                if (other != member)
                {
                    QueueAllPieces(other);
                }
            }
        }

        return RoomRefusal.None;
    });

    private bool MustAwaitRestore(Visitor who) => who.Account != _creator && Now < _restoresUntil;

    private bool IsAwaited(Visitor who, int number) => !_members.ContainsKey(number) && _awaitedPlayers.GetValueOrDefault(who.Account).Number == number;
}
