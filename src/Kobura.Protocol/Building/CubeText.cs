/*
 * Turns cubes into a line of text and back: a fixed head, then the packed entries in Base64. Read
 * returns null for text that is too long, malformed or holds too many cubes.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Protocol.Building;

public static class CubeText
{
    public const int MostCharacters = 400_000;

    private const string Head = "kobura cubes 1 ";

    public static string Write(IEnumerable<DocumentEntry> cubes) => Head + Convert.ToBase64String(DocumentEntry.Pack(cubes));

    public static List<DocumentEntry>? Read(string text)
    {
        if (text.Length > MostCharacters || !text.StartsWith(Head, StringComparison.Ordinal))
        {
            return null;
        }

        // Base64 makes 3 bytes of 4 characters, so this buffer is always long enough.
        byte[] bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text[Head.Length..].Trim(), bytes, out int length)
            && DocumentEntry.Read(bytes[..length], DocumentKind.Cubes) is { } cubes && cubes.Count <= DocumentKind.Cubes.MostEntries ? cubes : null;
    }
}
