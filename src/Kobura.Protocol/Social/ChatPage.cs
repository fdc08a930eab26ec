namespace Kobura.Protocol.Social;

/// <summary>What was said to the whole school since the last look, and what became of what the player said.</summary>
public sealed class ChatPage
{
    // Who has said more than this part of what is shown gives way to the others.
    private const int Shares = 5;

    // So long the last lines of verified players keep up to half of the places: accounts that were made for it would talk everybody's out of sight in seconds.
    private static readonly TimeSpan Heard = TimeSpan.FromMinutes(2);

    // What was said just now is as old as that, or many who talk at once would have all places.
    private static readonly TimeSpan AtLeast = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Numbers of the lines to the whole school that stay where there are too many. A line is twice as old once its writer has said another one, three times after two,
    /// and so on: some who talk all the time don't talk the others' out of sight.
    /// </summary>
    public static HashSet<long> InSight(IReadOnlyCollection<ChatRow> rows, int most)
    {
        var now = rows.Select(static r => r.Sent).DefaultIfEmpty().Max();
        var youngest = rows.GroupBy(static r => r.From?.Id)
            .SelectMany(g => g.OrderByDescending(static r => r.Id).Select((r, later) => (Row: r, Age: (now - r.Sent + AtLeast) * (later + 1))))
            .OrderBy(static l => l.Age).Select(static l => l.Row).ToList();
        var kept = youngest.Where(r => r.From is { IsVerified: true } && now - r.Sent < Heard).Take(most / 2);
        return [.. kept.Concat(youngest).Select(static r => r.Id).Distinct().Take(most)];
    }

    /// <summary>Which of too many lines goes: the oldest, unless somebody talks the others' lines out of sight.</summary>
    /// <param name="writers">Who wrote each of them, the oldest first.</param>
    public static int Leaving<T>(IReadOnlyList<T> writers)
    {
        var loudest = writers.Index().GroupBy(static w => w.Item).MaxBy(static g => g.Count())!;
        return loudest.Count() > writers.Count / Shares ? loudest.First().Index : 0;
    }

    /// <summary>In the order in which it was said.</summary>
    public List<ChatRow> Rows { get; set; } = [];

    /// <summary>"OK", "BAD_WORD", "BANNED_SHORT", "BANNED_LONG" or another word; empty if the player said nothing.</summary>
    public string Status { get; set; } = "";

    /// <summary>Tells the player more, if there is more to tell.</summary>
    public string Message { get; set; } = "";
}
