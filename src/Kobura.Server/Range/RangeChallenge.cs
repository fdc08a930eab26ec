using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Range;

/// <param name="Kind">Kind of the report that can fulfil the challenge.</param>
/// <param name="Goal">The least value that fulfils the challenge; for "Time", the most seconds.</param>
public sealed record RangeChallenge(int Number, string Name, string Text, string Scenario, string Kind, string ValueName, string Thing, int Goal, string Difficulty, int Reward)
{
    public const string PossessionKind = "range";

    public static IReadOnlyList<RangeChallenge> All { get; } =
    [
        .. TextTable.Read("range-challenges", "server").Rows.Select(static r => new RangeChallenge(Int(r[0]), r[1], r[2], r[3], r[4], r[5], r[6], Int(r[7]), r[8], Int(r[9]))),
    ];

    public static string ScenarioOf(DateTime day) => "ABCD"[(int)(day.Ticks / TimeSpan.TicksPerDay % 4)].ToString();

    private static int Int(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
