using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

internal static class RoomTexts
{
    /// <summary>
    /// Whether a text from a client can name a room, a template, a call or a version. A text with line breaks could imitate other messages in a
    /// complaint.
    /// </summary>
    public static bool IsName(this string? text) => !string.IsNullOrWhiteSpace(text) && text.Length <= RoomLimits.Name && !text.Any(char.IsControl);

    /// <summary>Refuses bytes that exceed the limit or aren't valid <see cref="Values"/>.</summary>
    public static RoomRefusal Check(this byte[]? values, int most) =>
        values is null ? RoomRefusal.Malformed
        : values.Length > most ? RoomRefusal.TooMuch
        : Values.TryUnpack(values, out _) ? RoomRefusal.None
        : RoomRefusal.Malformed;
}
