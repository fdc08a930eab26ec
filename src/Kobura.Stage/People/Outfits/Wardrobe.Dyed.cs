using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    private const char Dyeing = '~';

    /// <summary>Digits of a colour at the end of each part of such a key.</summary>
    private const int Digits = 6;

    /// <summary>Whether it is the key of an outfit in a player's own colours. There is no end to those.</summary>
    public static bool IsDyed(string key) => key.Contains(Dyeing);

    /// <summary>The key of an outfit some of whose pieces have other colours. Words that name none change nothing.</summary>
    public string Dyed(string key, IReadOnlyDictionary<string, Color> colors)
    {
        if (Find(key) is not { } outfit || !outfit.Pieces.Any(p => colors.ContainsKey(p.Id)))
        {
            return key;
        }

        return $"{key}{Dyeing}{string.Join(Dyeing, outfit.Pieces.Where(p => colors.ContainsKey(p.Id)).Select(p => p.Id + colors[p.Id].ToHex()[1..7]))}";
    }

    /// <summary>Made anew from its key each time: colours that players try out would fill the memory of all viewers.</summary>
    private Outfit? FindDyed(string key)
    {
        string[] parts = key.Split(Dyeing);
        return _outfits.GetValueOrDefault(parts[0]) is { } outfit ? new Outfit(key, outfit.Kind, [.. outfit.Pieces.Select(Dye)]) : null;

        Piece Dye(Piece piece) =>
            Array.Find(parts, p => p.Length > Digits && p[..^Digits] == piece.Id) is { } dye ? piece.Dyed(Color.FromHex('#' + dye[^Digits..])) : piece;
    }
}
