/*
 * Remembers bought skills by their profile field names: a profile replaces the whole set, while a
 * single purchase adds to it.
 */
using Kobura.Stage;

namespace Kobura.Game.Economy;

[GameStateHolder]
public static class Skills
{
    private static readonly HashSet<string> Bought = [];

    static Skills() => GameState.SetStartValues(typeof(Skills));

    public static bool Has(Skill skill) => Bought.Contains(skill.Field);

    public static void Take(Skill skill) => Bought.Add(skill.Field);

    public static void Take(BasicUser profile)
    {
        Bought.Clear();
        // Only the string "1" counts as bought; a field that BasicUser lacks is skipped.
        Bought.UnionWith(Skill.All.Select(static s => s.Field).Where(f => typeof(BasicUser).GetField(f)?.GetValue(profile) is "1"));
    }

    private static void StartValues() => Bought.Clear();
}
