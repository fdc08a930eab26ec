using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Data of a lost room, which the player needs to return to it later.</summary>
/// <param name="IsOwn">Whether the player was the room's host.</param>
/// <param name="TryAgain">Changes that the player has made without a connection.</param>
public sealed record LeftRoom(RoomSettings Settings, bool IsOwn, IReadOnlyList<(DocumentKind Kind, DocumentEntry[] Entries)> TryAgain)
{
    // Properties that belong to the former host's room, and not to a new host's.
    private static readonly string[] OfFormerHost = [RoomKeys.Title, RoomKeys.World];

    /// <summary>The data for opening the room. If the player wasn't its host, it gets a harmless name, which is the same in all games.</summary>
    public LeftRoom ToOpen() => IsOwn ? this : this with
    {
        Settings = Settings with
        {
            Name = HarmlessTitle.InPlaceOf(Settings.Name),
            Properties = Settings.Properties.Where(static p => !OfFormerHost.Contains(p.Key)).ToDictionary(),
        },
    };
}
