using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>The room that a client is in, as the server last told it.</summary>
public sealed class JoinedRoom
{
    private readonly Dictionary<string, object?> _properties;

    internal JoinedRoom(RoomSnapshot room)
    {
        (Name, Seat, Creator, PlayerLimit, Open, Visible) = (room.Name, room.Seat, room.Creator, room.PlayerLimit, room.Open, room.Visible);
        Visit = Seat;
        Values.TryUnpackTable(room.Properties, out _properties);
    }

    /// <summary>Joins it, and never changes.</summary>
    public string Name { get; }

    /// <summary>What players read as its name.</summary>
    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    /// <summary>Account of the host.</summary>
    public long Creator { get; }

    public int PlayerLimit { get; }

    public bool Open { get; private set; }

    public bool Visible { get; private set; }

    public IReadOnlyDictionary<string, object?> Properties => _properties;

    internal long Seat { get; }

    /// <summary>Stays the same for as long as the player stays, even if the connection breaks meanwhile.</summary>
    internal long Visit { get; init; }

    internal void Take(RoomChange change)
    {
        Open = change.Open ?? Open;
        Visible = change.Visible ?? Visible;
        _properties.Take(change.Properties ?? []);
    }
}
