using Kobura.Protocol.Texts;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>An activity for which players open a room.</summary>
/// <param name="Things">Templates of the things that stand where players arrive.</param>
internal sealed record RoomPlay(string Title, string Icon, string About, IReadOnlyList<string> Things)
{
    public static List<RoomPlay> All { get; } = [.. TextTable.Read("room-plays").Rows.Select(static r => new RoomPlay(r[0], r[1], r[2], [.. r.Cells.Skip(3)]))];
}
