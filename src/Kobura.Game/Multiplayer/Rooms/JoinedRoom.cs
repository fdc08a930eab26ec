using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed class JoinedRoom
{
    private readonly Dictionary<string, object?> _properties;

    internal JoinedRoom(RoomSnapshot room)
    {
        (Name, Seat, Creator, PlayerLimit, Open, Visible) = (room.Name, room.Seat, room.Creator, room.PlayerLimit, room.Open, room.Visible);
        Visit = Seat;
        Values.TryUnpackTable(room.Properties, out _properties);
    }

    /// <summary>Identifies the room. Players read the <see cref="Title"/> instead.</summary>
    public string Name { get; }

    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    /// <summary>Account of the host.</summary>
    public long Creator { get; }

    public int PlayerLimit { get; }

    public bool Open { get; private set; }

    public bool Visible { get; private set; }

    public IReadOnlyDictionary<string, object?> Properties => _properties;

    internal long Seat { get; }

    /// <summary>Unlike <see cref="Seat"/>, it never changes while the player returns after broken connections.</summary>
    internal long Visit { get; init; }

    internal void Take(RoomChange change)
    {
        Open = change.Open ?? Open;
        Visible = change.Visible ?? Visible;
        _properties.Take(change.Properties ?? []);
    }
}
