using System.Text;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Downloads;

/// <summary>
/// A downloadable outfit: a line with "outfit", the kind of body and perhaps "like" and another outfit's key, then the lines of its recipe. It
/// combines only the game's own garments, so the body always stays dressed.
/// </summary>
public static class OutfitBundle
{
    private const int MostBytes = 10_000;

    /// <summary>Gives the outfit's key; null if the file is invalid.</summary>
    public static string? AddToWardrobe(int id, byte[] file)
    {
        string[] lines = file.Length <= MostBytes ? Encoding.UTF8.GetString(file).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [];
        if (lines.Length < 2 || lines[0].Split(' ') is not ["outfit", "girl" or "boy", ..] || lines.Any(static l => l[0] is '-' or '[' || l.Contains('#') || l.Contains(']')))
        {
            return null;
        }

        // A changed outfit with the same number gets another key, as dressed bodies are cached by the outfit's key.
        string key = $"{OutfitKeys.HeroPrefix}{id}_{Ciphers.Sha256(file)[..6].ToUpperInvariant()}";
        return Wardrobe.Shared.TryAdd(key, lines[0]["outfit ".Length..], lines[1..]) ? key : null;
    }
}
