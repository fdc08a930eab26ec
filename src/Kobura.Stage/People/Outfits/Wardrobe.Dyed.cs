using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    /// <summary>Stands before each dyed piece in the key of a dyed outfit.</summary>
    private const char Dyeing = '~';

    /// <summary>Digits of the colour behind each dyed piece in the key of a dyed outfit.</summary>
    private const int Digits = 6;

    /// <summary>Whether a key belongs to an outfit in a player's own colours.</summary>
    public static bool IsDyed(string key) => key.Contains(Dyeing);

    /// <summary>The key of an outfit with other colours for some pieces. Pieces that the outfit lacks change nothing.</summary>
    public string Dyed(string key, IReadOnlyDictionary<string, Color> colors)
    {
        if (Find(key) is not { } outfit || !outfit.Pieces.Any(p => colors.ContainsKey(p.Id)))
        {
            return key;
        }

        return $"{key}{Dyeing}{string.Join(Dyeing, outfit.Pieces.Where(p => colors.ContainsKey(p.Id)).Select(p => p.Id + colors[p.Id].ToHex()[1..7]))}";
    }

    /// <summary>Finds a dyed outfit, made anew from its key each time. Keeping all colours that players try out would fill the memory.</summary>
    private Outfit? FindDyed(string key)
    {
        string[] parts = key.Split(Dyeing);
        return _outfits.GetValueOrDefault(parts[0]) is { } outfit ? new Outfit(key, outfit.Kind, [.. outfit.Pieces.Select(Dye)]) : null;

        Piece Dye(Piece piece) =>
            Array.Find(parts, p => p.Length > Digits && p[..^Digits] == piece.Id) is { } dye ? piece.Dyed(Color.FromHex('#' + dye[^Digits..])) : piece;
    }
}
