using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Wardrobe
{
    private const char Dyeing = '~';

    /// <summary>Whether it is the key of an outfit in a player's own colours. There is no end to those.</summary>
    public static bool IsDyed(string key) => key.Contains(Dyeing);

    /// <summary>The key of an outfit some of whose pieces have other colours. Words that name none change nothing.</summary>
    public string Dyed(string key, IReadOnlyDictionary<string, Color> colors)
    {
        if (Find(key) is not { } outfit || !outfit.Pieces.Any(p => colors.ContainsKey(p.Id)))
        {
            return key;
        }

        string dyed = $"{key}{Dyeing}{string.Join(Dyeing, outfit.Pieces.Where(p => colors.ContainsKey(p.Id)).Select(p => p.Id + colors[p.Id].ToHex()[1..7]))}";
        _outfits.TryAdd(dyed, new Outfit(dyed, outfit.Kind, [.. outfit.Pieces.Select(p => colors.TryGetValue(p.Id, out var color) ? p.Dyed(color) : p)]));
        return dyed;
    }
}
