using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>The room that the client is in, with the server's last information about it.</summary>
public sealed class JoinedRoom
{
    private readonly Dictionary<string, object?> _properties;

    internal JoinedRoom(RoomSnapshot room)
    {
        (Name, Seat, Creator, PlayerLimit, Open, Visible) = (room.Name, room.Seat, room.Creator, room.PlayerLimit, room.Open, room.Visible);
        Visit = Seat;
        Values.TryUnpackTable(room.Properties, out _properties);
    }

    /// <summary>Identifies the room for joining. It never changes.</summary>
    public string Name { get; }

    /// <summary>The room's name as players read it.</summary>
    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    /// <summary>Account of the host.</summary>
    public long Creator { get; }

    public int PlayerLimit { get; }

    public bool Open { get; private set; }

    public bool Visible { get; private set; }

    public IReadOnlyDictionary<string, object?> Properties => _properties;

    internal long Seat { get; }

    /// <summary>Number of the player's stay. It doesn't change if the connection breaks and returns.</summary>
    internal long Visit { get; init; }

    internal void Take(RoomChange change)
    {
        Open = change.Open ?? Open;
        Visible = change.Visible ?? Visible;
        _properties.Take(change.Properties ?? []);
    }
}
