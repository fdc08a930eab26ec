/*
 * Loads the hair table once and finds styles by key. Find also composes styles that the table
 * lacks: it flattens one for a hat, or joins a base style with the tails of a numbered variant.
 * KeysFor lists the table's own styles for a kind of body.
 */
using Kobura.Protocol.Texts;

namespace Kobura.Stage.People;

internal static class HairStyles
{
    private static readonly Dictionary<string, HairStyle> All =
        TextTable.Read("hair").Blocks.Select(HairStyle.Read).ToDictionary(static s => s.Key);

    private const string CombedBackVariant = "77";
    private const int CombedBackPartCount = 2;

    public static IEnumerable<string> Keys => All.Keys;

    /// <summary>
    /// A style by its key. "HAIR_STYLE_3_X4" is style 3 with the tails of variant 4; a "^" at the end presses the hair flat for a hat.
    /// </summary>
    public static HairStyle? Find(string key)
    {
        if (key.EndsWith('^'))
        {
            return Find(key[..^1])?.UnderHat();
        }

        if (All.TryGetValue(key, out var known))
        {
            return known;
        }

        // "HAIR_STYLE_3_X4" splits at its first X into "HAIR_STYLE_3_" and "4"; trimming the
        // underscore gives the table's key. Keys that stand in the table whole were already
        // answered above.
        string[] halves = key.Split('X', 2);
        return halves.Length == 2 && All.TryGetValue(halves[0].TrimEnd('_'), out var style)
            ? style with
            {
                Key = key,
                Parts =
                [
                    .. halves[1] == CombedBackVariant ? style.Parts.Take(CombedBackPartCount) : style.Parts,
                    .. Tails(halves[1]).SelectMany(static t => All["PONY_TAIL_" + t].Parts.Where(static p => p.Kind == "tail")),
                ],
            }
            : null;
    }

    /// <summary>
    /// Each name needs a "PONY_TAIL_" entry in the table, or the lookup in Find throws. An unlisted
    /// variant adds no tails.
    /// </summary>
    private static string[] Tails(string variant) => variant switch
    {
        "1" => ["BIG_LEFT"],
        "2" => ["BIG_RIGHT"],
        "3" => ["BIG_BACK"],
        "4" => ["BIG_LEFT", "BIG_RIGHT"],
        "5" => ["BIG_LEFT", "BIG_RIGHT", "BIG_BACK"],
        "6" => ["BIG_MIDDLE"],
        "7" => ["SMALL_MIDDLE"],
        _ => [],
    };

    /// <summary>
    /// The comparison with zero binds tighter than the equality, so a style passes when being for
    /// boys matches the kind asked for.
    /// </summary>
    public static IReadOnlyList<string> KeysFor(BodyKind kind) =>
        [.. All.Values.Where(s => s["extra", 0f] == 0f && s["boy", 0f] > 0f == (kind == BodyKind.Boy)).Select(static s => s.Key)];
}
