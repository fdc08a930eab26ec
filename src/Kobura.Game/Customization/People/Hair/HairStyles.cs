/*
 * Holds the catalogue of hair styles and looks them up by key. The recipes are parsed together
 * when the class is first used, and the resulting styles are shared by whoever asks for them. Find
 * also understands keys that are not in the catalogue, by adding the parts of the separate tail
 * styles to a copy of a known style. For offers only complete styles, split by whether the recipe
 * sets a positive "boy", and leaves out the tails marked "bare".
 */
namespace Kobura.Game.Customization.People;

/// <summary>All hair styles by key.</summary>
internal static class HairStyles
{
    /// <summary>
    /// A key used twice makes ToDictionary throw, and a number that can't be parsed makes Read
    /// throw. Either one fails the initialization of the class, so a single bad recipe makes every
    /// style unavailable.
    /// </summary>
    private static readonly Dictionary<string, HairStyle> All = Recipes().ToDictionary(static r => r.Key, static r => HairStyle.Read(r.Key, r.Recipe));

    /// <summary>
    /// Contains the bare tails, which For leaves out, but not the combined keys with an "X",
    /// although Find accepts those too.
    /// </summary>
    public static IEnumerable<string> Keys => All.Keys;

    /// <summary>
    /// The style of a key. Behind an "X" the key may name tails to wear with it: "HAIR_STYLE_3_X4" is style 3 with one
    /// on each side.
    /// </summary>
    public static HairStyle? Find(string key)
    {
        // Plain keys return the shared style itself; only combined ones lead to a new object, made
        // afresh at each call.
        if (All.TryGetValue(key, out var known))
        {
            return known;
        }

        // Splits at the first "X" only, so "HAIR_STYLE_3_X4" gives "HAIR_STYLE_3_" and "4", and
        // trimming the underscore leaves a key of the catalogue. A base key that itself had a
        // capital X could not be combined this way.
        string[] halves = key.Split('X', 2);
        // The copy keeps the base style's numbers and its own parts, with the tails' parts after
        // them. Only Parts is taken from a tail, so its "bare=1" does not reach the result and the
        // shell is shaped by the base style alone. An unknown base gives null.
        return halves.Length == 2 && All.TryGetValue(halves[0].TrimEnd('_'), out var style)
            ? style with { Key = key, Parts = [.. style.Parts, .. Tails(halves[1]).SelectMany(static t => All["PONY_TAIL_BIG_" + t].Parts)] }
            : null;
    }

    /// <summary>
    /// Each name must complete a "PONY_TAIL_BIG_" key in the recipes, or the lookup in Find throws.
    /// An unknown variant adds nothing: "HAIR_STYLE_3_X9" still finds style 3, without tails and
    /// under the longer key.
    /// </summary>
    private static string[] Tails(string variant) => variant switch
    {
        "1" => ["LEFT"],
        "2" => ["RIGHT"],
        "3" => ["BACK"],
        "4" or "6" or "7" => ["LEFT", "RIGHT"],
        "5" => ["LEFT", "RIGHT", "BACK"],
        _ => [],
    };

    /// <summary>The styles that students of a body shape like.</summary>
    public static IReadOnlyList<string> For(BodyKind kind) =>
        [.. All.Values.Where(s => s["bare", 0f] == 0f && s["boy", 0f] > 0f == (kind == BodyKind.Boy)).Select(static s => s.Key)];

    /// <summary>
    /// Order within a recipe counts: numbers before the first word with a colon belong to the
    /// style, later ones to the part named last. In style 6, "back=1.10" shapes the shell while
    /// "height=1.335" after "tail:" places the tail. A repeated name within one group overwrites
    /// the earlier number. Names are not checked, so a misspelt one is stored and the reader's
    /// usual value applies instead. Separate words with spaces or line breaks, and write numbers
    /// with a point.
    /// </summary>
    private static IEnumerable<(string Key, string Recipe)> Recipes() =>
    [
        // Short and medium, without ties.
        ("HAIR_STYLE_1", "bangs=6 sides=1.06 back=1.035 sweep=0.012"),
        ("HAIR_STYLE_2", "boy=1 bangs=5 fringe=1.245 notch=0.065 sweep=0.030 sides=1.15 back=1.10 backnotch=0.05 strands=8 round=1.1 crest: height=1.35 count=5 length=0.075"),
        ("HAIR_STYLE_3", "bangs=3 wide=0.17 fringe=1.232 notch=0.014 arch=0 uneven=0 round=3 sides=1.045 back=0.70 backnotch=0.030 strands=8"),
        ("HAIR_STYLE_4", "bangs=6 open=0.045 parted=0.05 notch=0.06 sides=1.02 back=1.0 flare=0.022 backnotch=0.04 round=1.2"),
        ("HAIR_STYLE_5", "bangs=5 sweep=-0.040 notch=0.055 sides=0.93 back=0.72 backnotch=0.06 strands=8 wave=0.008 full=0.006"),
        ("HAIR_STYLE_6", "bangs=5 sweep=0.025 sides=1.03 back=1.10 tail: height=1.335 length=0.40 thick=0.052 lift=0.055"),
        ("HAIR_STYLE_7", "bangs=6 sides=1.00 back=1.10 tail: both=1 height=1.31 around=0.20 length=0.42 thick=0.044 lift=0.038 curl=0.02"),
        ("HAIR_STYLE_8", "bangs=7 sides=1.05 back=1.09 bun: both=1 height=1.385 around=0.20 size=0.058"),
        ("HAIR_STYLE_9", "bangs=6 open=0.04 parted=0.04 sides=1.04 back=1.08 braid: both=1 height=1.09 around=0.19 length=0.30"),
        ("HAIR_STYLE_10", "boy=1 bangs=6 fringe=1.25 notch=0.055 sweep=-0.02 sides=1.14 back=1.085 backnotch=0.04"),
        ("HAIR_STYLE_11", "bangs=5 sweep=0.045 sides=0.98 back=0.60 backnotch=0.05 strands=9 lock: around=0.5 height=1.43 length=0.085 lean=0.7"),
        ("HAIR_STYLE_12", "bangs=6 sides=1.02 back=1.09 curl: both=1 height=1.25 around=0.21 length=0.36"),
        ("HAIR_STYLE_13", "boy=1 bangs=5 fringe=1.285 notch=0.05 sweep=0.05 sides=1.17 back=1.11 backnotch=0.03 full=0.006 crest: height=1.385 count=7 length=0.080 up=0.035"),
        ("HAIR_STYLE_14", "bangs=4 fringe=1.225 notch=0.045 sides=0.99 back=0.97 backnotch=0.03 flare=-0.016 strands=7 full=0.008"),
        ("HAIR_STYLE_15", "bangs=5 sweep=0.04 fringe=1.24 sides=1.05 back=1.10 tail: height=1.24 around=0.13 length=0.38 thick=0.046 lift=0.040 curl=0.03"),
        ("HAIR_STYLE_16", "bangs=6 notch=0.045 sides=1.00 back=1.09 braid: height=1.15 length=0.42 thick=0.038"),
        ("HAIR_STYLE_17", "bangs=2 fringe=1.315 notch=0.03 open=0.03 parted=0.04 round=1.2 sides=1.13 back=1.09 bun: height=1.37 size=0.070"),
        ("HAIR_STYLE_18", "boy=1 bangs=7 fringe=1.225 notch=0.07 arch=0.02 sides=1.11 back=1.06 backnotch=0.055 round=1.1 strands=10"),
        ("HAIR_STYLE_19", "bangs=5 notch=0.05 sides=0.90 sidewide=0.075 back=0.55 wave=0.014 backnotch=0.05 strands=8 full=0.010 flare=0.012"),
        ("HAIR_STYLE_20", "bangs=6 fringe=1.235 sides=1.03 back=0.92 flare=0.040 backnotch=0.05 round=1.15 strands=9"),
        ("HAIR_STYLE_21", "boy=1 bangs=4 fringe=1.30 notch=0.035 open=0.035 parted=0.035 sides=1.16 back=1.11 backnotch=0.02"),
        ("HAIR_STYLE_22", "bangs=6 sweep=-0.02 sides=1.05 back=0.68 backnotch=0.04 bun: both=1 height=1.375 around=0.21 size=0.042"),
        ("HAIR_STYLE_23", "bangs=6 sides=1.03 back=0.66 backnotch=0.045 strands=8 tail: both=1 height=1.37 around=0.19 length=0.22 thick=0.030 lift=0.030 curl=0.03"),
        ("HAIR_STYLE_24", "boy=1 bangs=6 fringe=1.215 notch=0.06 sweep=0.05 sides=1.08 back=1.03 backnotch=0.05 full=0.008 round=1.2 lock: around=0.5 height=1.435 length=0.075 lean=-0.7"),
        ("HAIR_STYLE_25", "bangs=5 fringe=1.24 notch=0.055 sweep=-0.03 sides=1.00 back=1.09 tail: height=1.18 length=0.34 thick=0.042 lift=0.020"),
        ("HAIR_STYLE_26", "bangs=8 fringe=1.24 notch=0.030 uneven=0.4 sides=1.075 back=1.07 backnotch=0.014 full=0.012 strands=12"),
        ("HAIR_STYLE_27", "bangs=6 sides=0.95 back=1.09 curl: both=1 height=1.33 around=0.20 length=0.30 thick=0.040 turns=3 curl: both=1 height=1.20 around=0.13 length=0.30"),
        ("HAIR_STYLE_28", "boy=1 bangs=5 fringe=1.27 notch=0.06 sweep=-0.05 sides=1.15 back=1.05 backnotch=0.06 crest: height=1.33 count=8 length=0.085 up=0.02 crest: height=1.40 count=4 length=0.070 up=0.045"),
        ("HAIR_STYLE_29", "bangs=3 fringe=1.29 notch=0.04 sweep=0.07 part=-0.08 sides=0.97 back=0.80 backnotch=0.03 flare=-0.010"),
        ("HAIR_STYLE_30", "bangs=6 open=0.03 sides=1.04 back=1.09 tail: both=1 height=1.13 around=0.17 length=0.26 thick=0.036 lift=0.018"),
        ("HAIR_STYLE_31", "boy=1 bangs=8 fringe=1.238 notch=0.022 uneven=0.3 arch=0.01 round=2 sides=1.12 back=1.07 backnotch=0.012 full=0.006"),
        ("HAIR_STYLE_32", "bangs=5 notch=0.06 sweep=0.02 sides=1.02 back=1.08 braid: height=1.20 around=0.17 length=0.40 thick=0.036"),
        ("HAIR_STYLE_33", "bangs=6 fringe=1.235 notch=0.055 sides=0.86 sidewide=0.05 back=0.50 backnotch=0.07 strands=10 full=0.006 lock: around=0.5 height=1.435 length=0.09 lean=0.5 lock: around=0.5 height=1.435 length=0.08 lean=-0.6"),

        // Tails alone, worn beside another style.
        ("PONY_TAIL_BIG_LEFT", "bare=1 tail: height=1.31 around=0.80 length=0.42 thick=0.046 lift=0.040 curl=0.02"),
        ("PONY_TAIL_BIG_RIGHT", "bare=1 tail: height=1.31 around=0.20 length=0.42 thick=0.046 lift=0.040 curl=0.02"),
        ("PONY_TAIL_BIG_BACK", "bare=1 tail: height=1.33 length=0.42 thick=0.054 lift=0.055"),
    ];
}
