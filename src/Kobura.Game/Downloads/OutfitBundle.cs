using System.Text;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Downloads;

/// <summary>
/// A downloadable outfit. The text contains "outfit", the kind of body, optionally "like" and the key of another outfit, and then the lines of its
/// recipe. It can only combine the game's own garments and cloths, so the body always stays dressed and no code can run.
/// </summary>
public static class OutfitBundle
{
    /// <summary>Largest file in bytes.</summary>
    private const int LargestFile = 10_000;

    /// <summary>Adds the outfit to the wardrobe and gives its key; null if the file contains none.</summary>
    public static string? Read(int id, byte[] file)
    {
        string[] lines = file.Length <= LargestFile ? Encoding.UTF8.GetString(file).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [];
        if (lines.Length < 2 || lines[0].Split(' ') is not ["outfit", "girl" or "boy", ..] || lines.Any(static l => l[0] is '-' or '[' || l.Contains('#')))
        {
            return null;
        }

        // A changed outfit with the same number gets another key, as bodies are cached by their keys.
        string key = $"{OutfitKeys.Made}{id}_{Ciphers.Sha256(file)[..6].ToUpperInvariant()}";
        return Wardrobe.Shared.TryAdd(key, lines[0]["outfit ".Length..], lines[1..]) ? key : null;
    }
}
