using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>What the game needs to bring the player back into a lost room.</summary>
public sealed record LeftRoom(RoomSettings Settings, bool WasHost, IReadOnlyList<(DocumentKind Kind, DocumentEntry[] Entries)> ChangesToRepeat)
{
    private static readonly string[] FormerHostKeys = [RoomKeys.Title, RoomKeys.World];

    /// <summary>A room that was another player's gets a harmless name. All games choose the same name, so that the players meet again.</summary>
    public LeftRoom ToOpen() => WasHost ? this : this with
    {
        Settings = Settings with
        {
            Name = HarmlessTitle.InPlaceOf(Settings.Name),
            Properties = Settings.Properties.Where(static p => !FormerHostKeys.Contains(p.Key)).ToDictionary(),
        },
    };
}
