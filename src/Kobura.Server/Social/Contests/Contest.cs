using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Social.Contests;

/// <summary>A fashion contest. All follow from the date, so that there is always one, however seldom the server runs.</summary>
/// <param name="Id">Number of its week.</param>
public sealed record Contest(int Id)
{
    /// <summary>Days of a contest.</summary>
    private const int Days = 7;

    private static readonly DateTime First = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);
    private static readonly IReadOnlyList<TextLine> Themes = TextTable.Read("contests", "server").Rows;
    private static readonly string[] Samples = [.. TextTable.Read("sample-looks").Rows.Skip(1).Select(static row => row[0])];

    public static Contest Open => new(Math.Max(1, (int)((DateTime.UtcNow - First).TotalDays / Days)));

    public string Name => Themes[Id % Themes.Count][0];

    public string Theme => Themes[Id % Themes.Count][1];

    public DateTime Begins => First.AddDays(Id * Days);

    public DateTime Ends => Begins.AddDays(Days);

    public ContestState State => Id == Open.Id ? ContestState.Open : Id < Open.Id ? ContestState.Finished : ContestState.Upcoming;

    /// <summary>The school's own look for a free place, with its number below 0.</summary>
    public (long Id, string Name) SampleAt(int place)
    {
        int sample = ((Id * ContestRow.Places) + place) % Samples.Length;
        return (-1 - sample, Samples[sample]);
    }

    /// <summary>Whether the school could show the look of that number here.</summary>
    public bool HasSample(long id) => Enumerable.Range(0, ContestRow.Places).Any(place => SampleAt(place).Id == id);
}
