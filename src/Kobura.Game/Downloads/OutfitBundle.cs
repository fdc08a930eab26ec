using System.Text;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Downloads;

/// <summary>
/// A downloadable outfit: a text that says "outfit", for whom, and perhaps "like" and the key of another one, and then the
/// lines of its recipe. It can only choose among the game's own garments and cloths, so whatever it says, the body stays
/// dressed and nothing in it can run.
/// </summary>
public static class OutfitBundle
{
    private const int LargestFile = 10_000;

    /// <summary>Takes the outfit into the wardrobe and gives its key; null if the file holds none.</summary>
    public static string? Read(int id, byte[] file)
    {
        string[] lines = file.Length <= LargestFile ? Encoding.UTF8.GetString(file).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [];
        if (lines.Length < 2 || lines[0].Split(' ') is not ["outfit", "girl" or "boy", ..] || lines.Any(static l => l[0] is '-' or '[' || l.Contains('#')))
        {
            return null;
        }

        // Another outfit under the same number gets another key, for bodies are kept by their keys.
        string key = $"{OutfitKeys.Made}{id}_{Ciphers.Sha256(file)[..6].ToUpperInvariant()}";
        return Wardrobe.Shared.TryAdd(key, lines[0]["outfit ".Length..], lines[1..]) ? key : null;
    }
}
