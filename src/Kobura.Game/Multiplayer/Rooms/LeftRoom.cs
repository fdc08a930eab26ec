using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A room that the player has lost, as needed to come back to it later.</summary>
/// <param name="Settings">Opens it again as it was.</param>
/// <param name="IsOwn">Whether the player had opened it.</param>
/// <param name="TryAgain">What the player has built there since the connection was gone.</param>
public sealed record LeftRoom(RoomSettings Settings, bool IsOwn, IReadOnlyList<(DocumentKind Kind, DocumentEntry[] Entries)> TryAgain)
{
    // Of the ground that its host had brought along: in the player's own room their own one stands.
    private static readonly string[] OfFormerHost = [RoomKeys.Title, RoomKeys.World];

    /// <summary>The same for its next host. The name was another player's, so all games make the same harmless name of it.</summary>
    public LeftRoom ToOpen() => IsOwn ? this : this with
    {
        Settings = Settings with
        {
            Name = HarmlessTitle.InPlaceOf(Settings.Name),
            Properties = Settings.Properties.Where(static p => !OfFormerHost.Contains(p.Key)).ToDictionary(),
        },
    };
}
