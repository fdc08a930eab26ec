using Kobura.Protocol.Rooms;

namespace Kobura.Protocol.Building;

/// <summary>A land of cubes as a text: a head and its packed entries.</summary>
public static class CubeText
{
    /// <summary>Characters of the longest one.</summary>
    public const int Longest = 400_000;

    /// <summary>All numbers of <see cref="Places"/> are below it.</summary>
    public const int MostPlaces = BuildingLimits.LandSide * BuildingLimits.LandSide * BuildingLimits.LandHeight << BuildingLimits.CubeKindBits;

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

    /// <summary>
    /// A number for each cube of a land that <see cref="Read"/> takes, the same for each of that kind in that place, whoever has put it there, and the account of
    /// who has. Twenty lands are compared at once, so it makes no record of each cube.
    /// </summary>
    public static (int Place, int Maker)[] Places(string text)
    {
        byte[] bytes = Convert.FromBase64String(text[Head.Length..]);
        var places = new List<(int, int)>(bytes.Length / 4);
        int at = 0;
        while (at < bytes.Length)
        {
            var (number, maker) = (Next(), (int)Next());
            int length = (int)Next();
            long place = length == 0 ? -1 : (number << BuildingLimits.CubeKindBits) | (uint)(bytes[at] & ((1 << BuildingLimits.CubeKindBits) - 1));
            if (place is >= 0 and < MostPlaces)
            {
                places.Add(((int)place, maker));
            }

            at += length;
        }

        return [.. places];

        long Next()
        {
            long value = 0;
            for (int bits = 0; ; bits += 7)
            {
                byte part = bytes[at++];
                value |= (long)(part & 127) << bits;
                if (part < 128)
                {
                    return value;
                }
            }
        }
    }
}
