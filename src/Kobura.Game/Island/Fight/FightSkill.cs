namespace Kobura.Game.Island;

/// <summary>A skill in a special attack.</summary>
/// <param name="Letter">Letter of the skill in the queue.</param>
/// <param name="Name">A word that describes the skill.</param>
/// <param name="Tells">Explanation for players.</param>
/// <param name="Blows">Blows of the skill: special ones by their number, usual ones below 0.</param>
public sealed record FightSkill(char Letter, string Name, string Tells, params int[] Blows)
{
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
