using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

internal static class RoomTexts
{
    /// <summary>Complaints show a room's name on a line of its own, so names can't have line breaks.</summary>
    public static bool IsName(this string? text) => !string.IsNullOrWhiteSpace(text) && text.Length <= RoomLimits.MostNameCharacters && !text.Any(char.IsControl);

    public static RoomRefusal Check(this byte[]? values, int most) =>
        values is null ? RoomRefusal.Malformed
        : values.Length > most ? RoomRefusal.TooMuch
        : Values.TryUnpack(values, out _) ? RoomRefusal.None
        : RoomRefusal.Malformed;
}
