/*
 * Lists the skills as fixed data. SkillQueue finds a skill by its letter and turns its blows, in
 * their order, into indexes in SwordBlow.All.
 */
namespace Kobura.Game.Island;

/// <param name="Blows">The skill's blows: special ones by their number from 1, usual ones from -1 downwards.</param>
public sealed record FightSkill(char Letter, string Name, string Tells, params int[] Blows)
{
    /// <summary>
    /// A usual blow b becomes number -b - 1, counted from 0: the -1 and -3 of the double blow are
    /// numbers 0 and 2.
    /// </summary>
    public static IReadOnlyList<FightSkill> All { get; } =
    [
        new('A', "Strong blow", "One blow, two to seven times as strong as usual", 1),
        new('B', "Risky blow", "One blow, as strong as usual or up to eight times as strong", 2),
        new('C', "Sure blow", "One blow, at least three times as strong as usual", 3),
        new('D', "Giant blow", "One blow, up to ten times as strong as usual", 4),
        new('E', "Double blow", "Two usual blows, one right after the other", -1, -3),
        new('F', "Triple blow", "Three usual blows, one right after the other", -2, -1, -2),
    ];
}
