using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// The return of players after a lost connection, also into a room that was gone.
public sealed partial class Room
{
    private const long LongestFill = 10_000;

    // By account. The times are milliseconds on the room's clock.
    private readonly Dictionary<long, (int Number, long Until)> _cutOff = [];

    private long _fillsUntil;

    internal void KeepNumbers(IReadOnlyDictionary<long, int> players, int lastNumber)
    {
        (_lastNumber, _fillsUntil) = (lastNumber, Now + LongestFill);
        foreach (var (account, number) in players)
        {
            AwaitBack(account, number);
        }
    }

    internal void ForgetCreator()
    {
        lock (_gate)
        {
            _cutOff.Remove(_creator);
            CloseIfOver();
        }
    }

    private void AwaitBack(long account, int number) => _cutOff[account] = (number, Now + (long)_options.KeepRoom.TotalMilliseconds);

    /// <summary>
    /// A room waits for a host who was cut off, since its own list of players and buildings is safer than one from the host's game.
    /// </summary>
    private void CloseIfOver()
    {
        if (!IsClosed && _members.Count == 0 && !_cutOff.ContainsKey(_creator))
        {
            IsClosed = _listingChanged = true;
        }
    }

    private void ForgetCutOff(long now)
    {
        foreach (var (account, place) in _cutOff)
        {
            if (place.Until <= now)
            {
                _cutOff.Remove(account);
            }
        }

        CloseIfOver();
    }

    /// <summary>Newer buildings stay.</summary>
    public RoomRefusal Refill(Visitor who, string? document, byte[]? entries, bool isLast) => As(who, member =>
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
        foreach (var entry in old.Where(e => !e.IsGone && built[e.Number] is null && built.Count < kind.Most && _weight < BuildingLimits.Heaviest))
        {
            Put(built, entry with { Maker = MakerOf(member, entry) });
        }

        if (isLast)
        {
            _fillsUntil = 0;
            foreach (var other in _members.Values)
            {
                if (other != member)
                {
                    TellFromStart(other);
                }
            }
        }

        return RoomRefusal.None;
    });

    private bool IsFilling(Visitor who) => who.Account != _creator && Now < _fillsUntil;

    private bool IsAwaited(Visitor who, int number) => !_members.ContainsKey(number) && _cutOff.GetValueOrDefault(who.Account).Number == number;
}
