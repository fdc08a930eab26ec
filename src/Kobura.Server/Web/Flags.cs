using System.Globalization;
using StbImageWriteSharp;

namespace Kobura.Server.Web;

/// <summary>Flags for clans, painted after the recipes in "flags.txt".</summary>
public static class Flags
{
    private const int Width = 96, Height = 64;

    public static IReadOnlyList<Flag> All { get; } =
    [
        .. ServerContent.Table("flags.txt").Select(static (row, i) => new Flag((i + 1).ToString(CultureInfo.InvariantCulture), row[0], row[1])
        {
            Pattern = row[2],
            Colors = [.. row[3].Split(' ').Select(static hex => Convert.FromHexString(hex))],
        }),
    ];

    /// <summary>A PNG picture as a data address.</summary>
    public static string Paint(Flag flag)
    {
        byte[] pixels = new byte[Width * Height * 3];
        for (int i = 0; i < Width * Height; i++)
        {
            // Sizes are in heights of the flag, seen from its middle.
            float x = ((i % Width) + 0.5f - (Width / 2f)) / Height;
            float y = ((i / Width) + 0.5f - (Height / 2f)) / Height;
            int color = ColorAt(flag.Pattern, x, y, flag.Colors.Length);
            flag.Colors[color].CopyTo(pixels, i * 3);
        }

        using var stream = new MemoryStream();
        new ImageWriter().WritePng(pixels, Width, Height, ColorComponents.RedGreenBlue, stream);
        return "data:image/png;base64," + Convert.ToBase64String(stream.ToArray());
    }

    private static int ColorAt(string pattern, float x, float y, int colors) => pattern switch
    {
        "rows" => (int)((y + 0.5f) * colors),
        "columns" => (int)((x + 0.75f) / 1.5f * colors),
        "cross" => MathF.Min(MathF.Abs(x + 0.2f), MathF.Abs(y)) switch { < 0.06f => colors - 1, < 0.12f => 1, _ => 0 },
        "disc" => (x * x) + (y * y) < 0.1f ? 1 : 0,
        "band" => MathF.Abs(x - (y * 1.5f)) < 0.2f ? 1 : x > y * 1.5f ? 0 : colors - 1,
        "wedge" => x + 0.75f < 0.6f - (MathF.Abs(y) * 1.2f) ? colors - 1 : y < 0 ? 0 : 1,
        "waves" => (int)((y + 0.5f + (MathF.Sin(x * 9f) * 0.05f)) * 6f + 6f) % colors,
        "checks" => ((int)((x + 0.75f) * 4f) + (int)((y + 0.5f) * 4f)) % colors,
        "star" => IsInStar(x, y) ? 1 : 0,
        _ => throw new InvalidDataException($"There is no pattern called {pattern}"),
    };

    private static bool IsInStar(float x, float y)
    {
        // The point's angle within one of the five rays, from its tip.
        float ray = MathF.Tau / 5f;
        float angle = MathF.Abs(MathF.IEEERemainder(MathF.Atan2(x, -y), ray));
        float reach = 0.34f * MathF.Cos(ray) / MathF.Cos(ray - angle);
        return MathF.Sqrt((x * x) + (y * y)) < reach;
    }

    /// <summary>A flag as the game reads it; the picture comes only when asked for.</summary>
    public sealed record Flag(string FlagID, string FlagName, string FlagDate)
    {
        public string FlagBase64 { get; init; } = "";

        internal string Pattern { get; init; } = "";

        internal byte[][] Colors { get; init; } = [];
    }
}
