using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>The rooms and connections of one version. <see cref="Rooms"/> guards it against use at the same time.</summary>
internal sealed class Lobby(string version)
{
    private readonly Dictionary<string, RoomRow> _listed = [];

    public string Name { get; } = version;

    /// <summary>Code of the edition that is played here, such as "QZ".</summary>
    public string Edition { get; } = version.Split(' ')[^1];

    /// <summary>Nobody gets there who wasn't told the word.</summary>
    public bool IsPrivate { get; } = IsPrivateOne(version);

    public Dictionary<string, Room> Rooms { get; } = [];

    /// <summary>Every connection of this version, those in rooms too.</summary>
    public HashSet<Visitor> Visitors { get; } = [];

    public static bool IsPrivateOne(string version) => version.StartsWith(RoomKeys.PrivateLobby + " ", StringComparison.Ordinal);

    /// <summary>Forgets closed rooms and tells those who are in no room what is new in the list.</summary>
    public void Refresh()
    {
        var changed = new List<RoomRow>();
        var gone = new List<string>();
        foreach (var room in Rooms.Values.Where(r => r.TakeListingChange()).ToList())
        {
            if (room.Listing is { } row)
            {
                _listed[room.Name] = row;
                changed.Add(row);
            }
            else if (_listed.Remove(room.Name))
            {
                gone.Add(room.Name);
            }

            if (room.IsClosed)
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
                visitor.Tell(c => c.RoomsListed(true, [.. _listed.Values], []), _listed.Count * RoomLimits.ListedBytes);
            }
            else if (changed.Count + gone.Count > 0)
            {
                visitor.Tell(c => c.RoomsListed(false, [.. changed], [.. gone]), changed.Count * RoomLimits.ListedBytes);
            }
        }
    }
}
