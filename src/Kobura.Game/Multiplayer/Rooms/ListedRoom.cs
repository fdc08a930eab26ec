using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A room in the lobby's list, with those of its properties that the lobby may see.</summary>
public sealed record ListedRoom(
    string Name, int Players, int PlayerLimit, bool Open, bool HasPassword, IReadOnlyDictionary<string, object?> Properties)
{
    internal static ListedRoom From(RoomRow row)
    {
        Values.TryUnpackTable(row.Properties, out var properties);
        return new ListedRoom(row.Name, row.Players, row.PlayerLimit, row.Open, row.HasPassword, properties);
    }
}
