using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Dyeing;

/// <summary>Looks store dyes as text such as "3f9a top.coat=#3B9A9C legs=#2F4483", whose first word identifies the outfit.</summary>
public static class ClothDyes
{
    public const int MostDyedParts = 16;

    public static IReadOnlyList<(string Id, Color Color)> AreasOf(string outfit) =>
        Wardrobe.Shared.Find(outfit) is { } found ? [.. found.Pieces.Where(static p => p.Name != "print").Select(static p => (p.Id, p.Color()))] : [];

    public static string Write(string uniform, IReadOnlyDictionary<string, Color> dyes) =>
        dyes.Count == 0 ? "" : $"{HashOf(uniform)} {string.Join(' ', dyes.Select(static d => $"{d.Key}={d.Value.ToHex()[..7]}"))}";

    public static Dictionary<string, Color> Read(string uniform, string dyes)
    {
        string[] words = dyes.Split(' ');
        var read = new Dictionary<string, Color>();
        foreach (string[] pair in words[0] == HashOf(uniform) ? words.Skip(1).Take(MostDyedParts).Select(static w => w.Split('=')) : [])
        {
            if (pair.Length == 2 && Color.TryFromHex(pair[1], out var color))
            {
                // Changes colours that look like skin.
                read[pair[0]] = OpaqueCloth.Of(color with { A = 255 }, color);
            }
        }

        return read;
    }

    /// <param name="outfit">Key of the outfit in the wardrobe.</param>
    /// <param name="uniform">Key of the outfit in looks.</param>
    public static string DyedOutfit(string outfit, string uniform, string dyes) =>
        dyes.Length > 0 && Read(uniform, dyes) is { Count: > 0 } colors ? Wardrobe.Shared.DyedKey(outfit, colors) : outfit;

    /// <summary>Equal on all machines, unlike the hash code of a string.</summary>
    private static string HashOf(string uniform)
    {
        uint sum = 2166136261;
        foreach (char c in uniform)
        {
            sum = (sum ^ c) * 16777619;
        }

        return (sum >> 16).ToString("x4", null);
    }
}
