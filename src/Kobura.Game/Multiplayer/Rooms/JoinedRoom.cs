/*
 * Holds what the game knows about the room it is in. The constructor copies a snapshot, and Apply
 * then merges later changes into the open and listed flags and the properties; the rest stays as
 * it was on joining.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed class JoinedRoom
{
    private readonly Dictionary<string, object?> _properties;

    internal JoinedRoom(RoomSnapshot room)
    {
        (Name, Seat, Creator, PlayerLimit, IsOpen, IsListed) = (room.Name, room.Seat, room.Creator, room.PlayerLimit, room.Open, room.Visible);
        // Only a default: an object initializer runs after the constructor and can put an earlier
        // number here.
        StayNumber = Seat;
        Values.TryUnpackTable(room.Properties, out _properties);
    }

    public string Name { get; }

    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    /// <summary>Account of the host.</summary>
    public long Creator { get; }

    public int PlayerLimit { get; }

    public bool IsOpen { get; private set; }

    public bool IsListed { get; private set; }

    public IReadOnlyDictionary<string, object?> Properties => _properties;

    internal long Seat { get; }

    /// <summary>Unlike <see cref="Seat"/>, it stays the same when the player returns after a broken connection.</summary>
    internal long StayNumber { get; init; }

    internal void Apply(RoomChange change)
    {
        // Null in a change means unchanged, so false must be sent explicitly to close the room.
        IsOpen = change.Open ?? IsOpen;
        IsListed = change.Visible ?? IsListed;
        _properties.Take(change.Properties ?? []);
    }
}
