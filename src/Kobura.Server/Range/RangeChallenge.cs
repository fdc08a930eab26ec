using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Range;

/// <summary>Something to do at the paint range, which is rewarded once.</summary>
/// <param name="Kind">Of which reports it is judged.</param>
/// <param name="Counts">What of a report counts.</param>
/// <param name="Least">So much is enough; of times it is the most.</param>
/// <param name="Reward">Loyalty points.</param>
public sealed record RangeChallenge(int Number, string Name, string Text, string Scenario, string Kind, string Counts, string Thing, int Least, string Difficulty, int Reward)
{
    /// <summary>Possessions of this kind are challenges that a player has done.</summary>
    public const string Done = "range";

    public static IReadOnlyList<RangeChallenge> All { get; } =
    [
        .. TextTable.Read("range-challenges", "server").Rows.Select(static r => new RangeChallenge(Int(r[0]), r[1], r[2], r[3], r[4], r[5], r[6], Int(r[7]), r[8], Int(r[9]))),
    ];

    /// <summary>The scenario of a day; they take turns.</summary>
    public static string ScenarioOf(DateTime day) => "ABCD"[(int)(day.Ticks / TimeSpan.TicksPerDay % 4)].ToString();

    private static int Int(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
