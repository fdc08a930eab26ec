/*
 * Describes one room of the lobby list, converted by From from a received row with its packed
 * properties.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <param name="Name">Identifies the room. Players read the <see cref="Title"/> instead.</param>
public sealed record ListedRoom(
    string Name, int Players, int PlayerLimit, bool IsOpen, bool HasPassword, string Host, bool HasBuildings, IReadOnlyDictionary<string, object?> Properties)
{
    /// <summary>
    /// Falls back to the name if the title is missing or isn't a string.
    /// </summary>
    public string Title => Properties.GetValueOrDefault(RoomKeys.Title) as string ?? Name;

    /// <summary>
    /// A room with 9 players and a limit of 8 is full too.
    /// </summary>
    public bool IsFull => Players >= PlayerLimit;

    internal static ListedRoom From(RoomRow row)
    {
        Values.TryUnpackTable(row.Properties, out var properties);
        return new ListedRoom(row.Name, row.Players, row.PlayerLimit, row.Open, row.HasPassword, row.Host, row.HasGround, properties);
    }
}
