using Kobura.Protocol.Rooms;

namespace Kobura.Protocol.Building;

/// <summary>A land of cubes as a text: a head and its packed entries.</summary>
public static class CubeText
{
    /// <summary>Characters of the longest one.</summary>
    public const int Longest = 400_000;

    private const string Head = "kobura cubes 1 ";

    public static string Write(IEnumerable<DocumentEntry> cubes) => Head + Convert.ToBase64String(DocumentEntry.Pack(cubes));

    /// <summary>Null if the text, which anybody may have sent, holds no such land, or one that is too large.</summary>
    public static List<DocumentEntry>? Read(string text)
    {
        if (text.Length > Longest || !text.StartsWith(Head, StringComparison.Ordinal))
        {
            return null;
        }

        byte[] bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text[Head.Length..].Trim(), bytes, out int length)
            && DocumentEntry.Read(bytes[..length], DocumentKind.Cubes) is { } cubes && cubes.Count <= DocumentKind.Cubes.Most ? cubes : null;
    }
}
