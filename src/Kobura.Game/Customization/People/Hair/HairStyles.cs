namespace Kobura.Game.Customization.People;

/// <summary>All hair styles by key.</summary>
internal static class HairStyles
{
    private static readonly Dictionary<string, HairStyle> All = Recipes().ToDictionary(static r => r.Key, static r => HairStyle.Read(r.Key, r.Recipe));

    public static IEnumerable<string> Keys => All.Keys;

    public static HairStyle? Find(string key) => All.GetValueOrDefault(key);

    /// <summary>The styles that students of a body shape like.</summary>
    public static IReadOnlyList<string> For(BodyKind kind) =>
        [.. All.Values.Where(s => s["boy", 0f] > 0f == (kind == BodyKind.Boy) || s["boy", 0f] == 0.5f).Select(static s => s.Key)];

    private static IEnumerable<(string Key, string Recipe)> Recipes() =>
    [
        ("HAIR_STYLE_1", "lock: around=0.5 height=1.442 length=0.07 lean=0.4"),
        ("HAIR_STYLE_2", "back=1.10 sides=1.13 bangs=5 notch=0.07 sweep=0.02 backnotch=0.05 full=0.004 boy=1"),
    ];
}
