using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;

namespace Kobura.Server.Rooms;

/// <summary>The rooms and connections of one version of the game. It has no lock of its own.</summary>
internal sealed class Lobby(string version)
{
    private readonly Dictionary<string, RoomRow> _listedRows = [];

    public string Name { get; } = version;

    public string Edition { get; } = version.Split(' ')[^1];

    /// <summary>Whether the lobby is only for friends who share a private word, which is part of the version.</summary>
    public bool IsPrivate { get; } = IsPrivateVersion(version);

    public Dictionary<string, Room> Rooms { get; } = new(StringComparer.OrdinalIgnoreCase);

    public HashSet<Visitor> Visitors { get; } = [];

    public bool IsEmpty => Visitors.Count == 0 && Rooms.Count == 0;

    public static bool IsPrivateVersion(string version) => version.StartsWith(RoomKeys.PrivateLobby + " ", StringComparison.Ordinal);

    public void UpdateRoomList()
    {
        var (changed, gone) = (new List<RoomRow>(), new List<string>());
        foreach (var room in Rooms.Values.Where(r => r.TakeListingChange()).ToList())
        {
            // This is read before the listing. Otherwise a room that closes in between would be removed here, but its row would stay in the list.
            bool isClosed = room.IsClosed;
            if (room.Listing is { } row)
            {
                changed.Add(_listedRows[room.Name] = row);
            }
            else if (_listedRows.Remove(room.Name))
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
            if (!visitor.HasRoomList)
            {
                visitor.HasRoomList = true;
                var all = RowsFor(visitor, _listedRows.Values);
                visitor.Tell(c => c.RoomsListed(true, all, []), _listedRows.Count * RoomLimits.MostListedPropertyBytes);
            }
            else if (changed.Count + gone.Count > 0)
            {
                var rows = RowsFor(visitor, changed);
                visitor.Tell(c => c.RoomsListed(false, rows, [.. gone]), changed.Count * RoomLimits.MostListedPropertyBytes);
            }
        }
    }

    // Leaves out the rooms of blocked hosts. Games can't do that themselves, as a host's name can be hidden.
    private RoomRow[] RowsFor(Visitor who, IEnumerable<RoomRow> rows) =>
        [.. rows.Where(r => !Rooms.TryGetValue(r.Name, out var room) || !who.BlockedAccounts.Contains(room.Creator))];
}
