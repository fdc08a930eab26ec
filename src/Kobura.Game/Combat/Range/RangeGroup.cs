/*
 * Describes one kind of target and how many of it a stall holds, with the table of scenarios.
 * RangeScenarios builds the stalls from Of, and RangeShelves counts what is left with the groups
 * as keys.
 */
namespace Kobura.Game.Combat;

/// <param name="Kind">Name of the things' template, without "range/" at the start.</param>
public sealed record RangeGroup(string Kind, int Count)
{
    /// <summary>
    /// Keep kinds distinct within a scenario: records compare by value, so two equal groups would
    /// share one count in RangeShelves.
    /// </summary>
    private static readonly Dictionary<string, RangeGroup[]> Scenarios = new()
    {
        ["A"] = [new("GREEN_BOTTLE", 10), new("MEDALLION", 8), new("RED_BOTTLE", 10), new("ZOMBIE_RAT", 5)],
        ["B"] = [new("VASE_12_TERRACOTTA_02", 8), new("PURPLE_BOTTLE", 10), new("GOLDEN_MUG", 8), new("ZOMBIE_RAT", 6)],
        ["C"] = [new("GREEN_BOTTLE_GIANT", 4), new("RED_BOTTLE", 10), new("GOLDEN_WINE_BOTTLE", 8), new("ZOMBIE_RAT", 7)],
        ["D"] = [new("GOLDEN_MUG", 10), new("GOLDEN_WINE_BOTTLE", 10), new("MEDALLION", 10), new("ZOMBIE_RAT", 9)],
    };

    public static IEnumerable<string> ScenarioLetters => Scenarios.Keys;

    public bool IsMouse => Kind == "ZOMBIE_RAT";

    /// <summary>The server's name for the task with these things.</summary>
    public string Challenge => IsMouse ? "Search_and_Kill_Everything" : "Search_and_Destroy_Everything";

    /// <summary>
    /// An unknown letter gets scenario A.
    /// </summary>
    public static IReadOnlyList<RangeGroup> Of(string scenario) => Scenarios.GetValueOrDefault(scenario) ?? Scenarios["A"];
}
