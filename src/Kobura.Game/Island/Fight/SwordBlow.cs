/*
 * Holds the table of sword blows and works out where in it a numbered blow stands. Both index
 * methods count on the layout: one-handed blows at 0 to 6, three usual and four special, then
 * two-handed ones at 7 to 15, five usual and four special. Special blow 2 of a big sword is thus 3
 * + 4 + 5 + 2 - 1 = 13.
 */
namespace Kobura.Game.Island;

/// <param name="Lands">Seconds until the blow hits.</param>
/// <param name="Special">Number of a special blow; 0 for a usual one.</param>
public sealed record SwordBlow(string Movement, float Lands, (string Role, int Take) Voice, string Sound, int Special = 0)
{
    /// <summary>
    /// These must equal the number of usual rows in the table. The four special rows of each group
    /// are counted by the plain 4 in the index methods, so a new row of either kind needs a change
    /// here or there.
    /// </summary>
    private const int UsualOneHandedCount = 3, UsualTwoHandedCount = 5;

    /// <summary>
    /// Stays empty unless a row sets it, and then FightSounds.PlayLater starts no routine.
    /// </summary>
    public IReadOnlyList<string> FollowUpSounds { get; init; } = [];

    /// <summary>All blows: first one-handed, then two-handed ones, each time with the special ones last. Messages contain the index.</summary>
    public static IReadOnlyList<SwordBlow> All { get; } =
    [
        new("blow-1h-1", 0.24f, ("weakAttack", 1), "Woosh_Sword_Heavy_01"),
        new("blow-1h-2", 0.25f, ("weakAttack", 2), "Woosh_Sword_Heavy_02"),
        new("blow-1h-3", 0.27f, ("weakAttack", 3), "Woosh_Sword_Heavy_03"),
        new("blow-1h-special-1", 0.62f, ("weakAttack", 4), "Woosh_Sword_Normal_04", 1),
        new("blow-1h-special-2", 0.58f, ("weakAttack", 5), "Woosh_Sword_Normal_05", 2),
        new("blow-1h-special-3", 0.74f, ("mediumAttack", 5), "Woosh_Sword_Normal_06", 3),
        new("blow-1h-special-4", 0.78f, ("mediumAttack", 1), "Woosh_Sword_Normal_07_Metallic", 4),
        new("blow-2h-1", 0.32f, ("weakAttack", 2), "Whoosh_6_1"),
        new("blow-2h-2", 0.34f, ("weakAttack", 3), "Whoosh_6_2"),
        new("blow-2h-3", 0.34f, ("weakAttack", 1), "Whoosh_6_3") { FollowUpSounds = ["Impact_Sword_01"] },
        new("blow-2h-4", 0.36f, ("weakAttack", 3), "Whoosh_6_4"),
        new("blow-2h-5", 0.6f, ("strongAttack", 1), "Whoosh_6_5"),
        new("blow-2h-special-1", 0.68f, ("strongAttack", 1), "Whoosh_6_5", 1),
        new("blow-2h-special-2", 0.96f, ("strongAttack", 2), "Whoosh_6_3", 2) { FollowUpSounds = ["Whoosh_6_2", "Whoosh_6_4"] },
        new("blow-2h-special-3", 0.74f, ("strongAttack", 5), "Whoosh_6_3", 3),
        new("blow-2h-special-4", 1.14f, ("strongAttack", 1), "Whoosh_6_5", 4) { FollowUpSounds = ["Impact_Sword_01"] },
    ];

    /// <summary>
    /// The number counts from 0 and wraps round within its group: 4 gives 4 % 3 = 1 with one hand,
    /// and 6 gives 7 + 6 % 5 = 8 with two. It must not be negative, as % keeps the sign and the
    /// index would fall before the group.
    /// </summary>
    public static int UsualIndex(bool isBig, int number) => isBig ? UsualOneHandedCount + 4 + (number % UsualTwoHandedCount) : number % UsualOneHandedCount;

    /// <param name="number">From 1 to 4.</param>
    public static int SpecialIndex(bool isBig, int number) => (isBig ? UsualOneHandedCount + 4 + UsualTwoHandedCount : UsualOneHandedCount) + number - 1;
}
