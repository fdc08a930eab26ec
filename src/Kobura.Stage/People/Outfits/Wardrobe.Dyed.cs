/*
 * Writes dyes into outfit keys and reads them back, so that the key alone is enough to build the
 * dyed outfit.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>Stands before each dye in an outfit's key, such as "CASUAL_WEAR~skirt4F82D8~topFBF9F6".</summary>
    private const char DyeMark = '~';

    private const int ColorDigits = 6;

    public static bool IsDyed(string key) => key.Contains(DyeMark);

    public string DyedKey(string key, IReadOnlyDictionary<string, Color> colors)
    {
        if (Find(key) is not { } outfit || !outfit.Pieces.Any(p => colors.ContainsKey(p.Id)))
        {
            return key;
        }

        // The range keeps the six digits after "#". Dyes for ids that the outfit lacks are left
        // out.
        return $"{key}{DyeMark}{string.Join(DyeMark, outfit.Pieces.Where(p => colors.ContainsKey(p.Id)).Select(p => p.Id + colors[p.Id].ToHex()[1..7]))}";
    }

    private Outfit? FindDyed(string key)
    {
        string[] parts = key.Split(DyeMark);
        return _outfits.GetValueOrDefault(parts[0]) is { } outfit ? new Outfit(key, outfit.Kind, [.. outfit.Pieces.Select(Dye)]) : null;

        // Cuts six digits off the end: "skirt4F82D8" dyes the piece "skirt" with #4F82D8. Pieces
        // without a match stay as they are.
        Piece Dye(Piece piece) =>
            Array.Find(parts, p => p.Length > ColorDigits && p[..^ColorDigits] == piece.Id) is { } dye ? piece.Dyed(Color.FromHex('#' + dye[^ColorDigits..])) : piece;
    }
}
