using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>What a player must have done for each rune, from "rune-tasks.txt". The first task is rune 1.</summary>
public static class RuneTasks
{
    private static readonly string[] OldCodes = ["RUNE_CHAT", "RUNE_STORY", "RUNE_SHOPPING", "RUNE_SCAN", "RUNE_ADDICT", "RUNE_FORCE"];

    public static IReadOnlyList<RuneTask> All { get; } =
        [.. TextTable.Read("rune-tasks", "server").Rows.Select(static row => new RuneTask(row[0], row.Number(1), row[2]))];

    /// <summary>The number of the rune with a code such as "RUNE_12" or "RUNE_CHAT"; refuses others.</summary>
    public static int Number(string code)
    {
        int old = Array.IndexOf(OldCodes, code) + 1;
        return old > 0 ? old
            : code.StartsWith("RUNE_", StringComparison.Ordinal)
                && int.TryParse(code.AsSpan(5), NumberStyles.None, CultureInfo.InvariantCulture, out int number)
                && number >= 1 && number <= All.Count ? number
            : throw new Refusal("There is no such rune");
    }

    /// <summary>
    /// <paramref name="Measure"/> is a counter of "counters.txt", or "days", "streak", "wheels", "partners" or "collected" for
    /// days played, the longest streak, slots of the wheel, different partners and loyalty points ever collected.
    /// </summary>
    public sealed record RuneTask(string Measure, int Amount, string Text);
}
