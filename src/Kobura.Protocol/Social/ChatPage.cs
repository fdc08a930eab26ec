namespace Kobura.Protocol.Social;

/// <summary>What was said to the whole school since the last look, and what became of what the player said.</summary>
public sealed class ChatPage
{
    /// <summary>Who has said more than this part of what is shown gives way to the others.</summary>
    public const int Shares = 5;

    /// <summary>
    /// So long the last lines of verified players keep up to half of the places: accounts that were made for it would talk everybody's out of sight in seconds.
    /// </summary>
    public static readonly TimeSpan Heard = TimeSpan.FromMinutes(2);

    /// <summary>Which of too many lines to the whole school goes.</summary>
    /// <param name="rows">The oldest first.</param>
    public static int Leaving(IReadOnlyList<ChatRow> rows)
    {
        var kept = rows.Where(r => r.From is { IsVerified: true } && rows[^1].Sent - r.Sent < Heard).TakeLast(rows.Count / 2).ToHashSet();
        var others = rows.Index().Where(r => !kept.Contains(r.Item)).ToList();
        return others[Leaving([.. others.Select(static r => r.Item.From?.Id)])].Index;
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
