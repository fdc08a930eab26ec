using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;

namespace Kobura.Server.Rooms;

/// <summary>The rooms and connections of one version. Its owner locks it.</summary>
internal sealed class Lobby(string version)
{
    private readonly Dictionary<string, RoomRow> _listed = [];

    public string Name { get; } = version;

    public string Edition { get; } = version.Split(' ')[^1];

    /// <summary>Whether the lobby is only for friends who share a private word, which is part of the version.</summary>
    public bool IsPrivate { get; } = IsPrivateOne(version);

    /// <summary>Rooms by name. Case doesn't matter, since friends type the names by hand.</summary>
    public Dictionary<string, Room> Rooms { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Every connection of this version, also those in rooms.</summary>
    public HashSet<Visitor> Visitors { get; } = [];

    public bool IsEmpty => Visitors.Count == 0 && Rooms.Count == 0;

    public static bool IsPrivateOne(string version) => version.StartsWith(RoomKeys.PrivateLobby + " ", StringComparison.Ordinal);

    /// <summary>Removes closed rooms, and sends changes of the list to players who are in no room.</summary>
    public void Refresh()
    {
        var (changed, gone) = (new List<RoomRow>(), new List<string>());
        foreach (var room in Rooms.Values.Where(r => r.TakeListingChange()).ToList())
        {
            // Read first: a room that closes after this line is removed at the next refresh. Otherwise its row would stay in the list.
            bool isClosed = room.IsClosed;
            if (room.Listing is { } row)
            {
                changed.Add(_listed[room.Name] = row);
            }
            else if (_listed.Remove(room.Name))
            {
                gone.Add(room.Name);
            }

            if (isClosed)
            {
                Rooms.Remove(room.Name);
            }
        }

        Visitors.RemoveWhere(v => v.IsGone);
        foreach (var visitor in Visitors.Where(v => v.Room is null))
        {
            if (!visitor.KnowsRooms)
            {
                visitor.KnowsRooms = true;
                var all = For(visitor, _listed.Values);
                visitor.Tell(c => c.RoomsListed(true, all, []), _listed.Count * RoomLimits.ListedBytes);
            }
            else if (changed.Count + gone.Count > 0)
            {
                var rows = For(visitor, changed);
                visitor.Tell(c => c.RoomsListed(false, rows, [.. gone]), changed.Count * RoomLimits.ListedBytes);
            }
        }
    }

    private RoomRow[] For(Visitor who, IEnumerable<RoomRow> rows) =>
        [.. rows.Where(r => !Rooms.TryGetValue(r.Name, out var room) || !who.Blocked.Contains(room.Creator))];
}
