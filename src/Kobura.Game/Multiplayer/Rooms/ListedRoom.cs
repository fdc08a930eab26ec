using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A room in the lobby's list, with the properties that the lobby may see.</summary>
/// <param name="Name">Identifies the room for joining. It never changes.</param>
/// <param name="HasGround">Whether the host has built something there.</param>
public sealed record ListedRoom(
    string Name, int Players, int PlayerLimit, bool Open, bool HasPassword, string Host, bool HasGround, IReadOnlyDictionary<string, object?> Properties)
{
    /// <summary>The room's name as players read it. A moderator may have changed it.</summary>
    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    public bool IsFull => Players >= PlayerLimit;

    internal static ListedRoom From(RoomRow row)
    {
        Values.TryUnpackTable(row.Properties, out var properties);
        return new ListedRoom(row.Name, row.Players, row.PlayerLimit, row.Open, row.HasPassword, row.Host, row.HasGround, properties);
    }
}
