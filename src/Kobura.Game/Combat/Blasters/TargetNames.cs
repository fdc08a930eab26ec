/*
 * Turns a hit object into the text that a player reads, from its avatar, its creep or a table of
 * object names.
 */
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

public static class TargetNames
{
    private static readonly Dictionary<string, string> Names = new()
    {
        ["GREEN_BOTTLE"] = "Green bottle",
        ["GREEN_BOTTLE_GIANT"] = "Giant bottle",
        ["PURPLE_BOTTLE"] = "Purple bottle",
        ["RED_BOTTLE"] = "Red bottle",
        ["GOLDEN_WINE_BOTTLE"] = "Golden bottle",
        ["MEDALLION"] = "Medallion",
        ["GOLDEN_MUG"] = "Golden mug",
        ["VASE_12_TERRACOTTA_02"] = "Clay vase",
        ["ZOMBIE_RAT"] = "Wind-up mouse",
        ["CRATE"] = "Box",
        ["BALLOON"] = "Toy balloon",
        ["TARGET"] = "Spring target",
        ["RUNNER"] = "Runner",
        ["missed"] = "Missed",
    };

    /// <summary>
    /// The player's own avatar fails the first test, so its text comes from the later ones.
    /// </summary>
    public static string Of(SceneObject it) => it.Get<Avatar>() is { IsOwn: false } avatar ? avatar.Name : it.Get<Creep>() is not null ? "Creep" : Of(it.Name);

    /// <summary>
    /// A name outside the table comes back unchanged; upper and lower case matter.
    /// </summary>
    public static string Of(string name) => Names.GetValueOrDefault(name, name);
}
