using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Social.Contests;

/// <summary>A fashion contest. Its theme and times follow from its number, which counts the weeks.</summary>
public sealed record Contest(int Id)
{
    private const int LengthDays = 7;

    private static readonly DateTime FirstDay = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);
    private static readonly IReadOnlyList<TextLine> Themes = TextTable.Read("contests", "server").Rows;
    private static readonly string[] Samples = [.. TextTable.Read("sample-looks").Rows.Skip(1).Select(static row => row[0])];

    public static Contest Open => new(Math.Max(1, (int)((DateTime.UtcNow - FirstDay).TotalDays / LengthDays)));

    public string Name => Themes[Id % Themes.Count][0];

    public string Theme => Themes[Id % Themes.Count][1];

    public DateTime Begins => FirstDay.AddDays(Id * LengthDays);

    public DateTime Ends => Begins.AddDays(LengthDays);

    public ContestState State => Id == Open.Id ? ContestState.Open : Id < Open.Id ? ContestState.Finished : ContestState.Upcoming;

    /// <summary>One of the school's own looks, for a free place in a row. Its id is negative.</summary>
    public (long Id, string Name) SampleAt(int place)
    {
        int sample = ((Id * ContestRow.LooksPerRow) + place) % Samples.Length;
        return (-1 - sample, Samples[sample]);
    }

    public bool HasSample(long id) => Enumerable.Range(0, ContestRow.LooksPerRow).Any(place => SampleAt(place).Id == id);
}
