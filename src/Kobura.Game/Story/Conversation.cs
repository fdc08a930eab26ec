namespace Kobura.Game.Story;

/// <summary>The lines of a conversation. <see cref="Talk"/> runs through them.</summary>
public sealed class Conversation(string title, string from)
{
    public const string End = "end";

    public const string GoodbyeEntry = "bye";

    private readonly Dictionary<string, int> _entries = [];
    private readonly List<DialogueStep> _steps = [];

    public string Title { get; } = title;

    public string Source { get; } = from;

    public IReadOnlyList<DialogueStep> Steps => _steps;

    /// <summary>Called after the last line. If null, students may add a farewell, and answers from earlier talks aren't offered again.</summary>
    public Action? Completed { get; init; }

    /// <summary>Index of the line where an entry begins: 0 for "", and the number of lines for "end" and unknown entries.</summary>
    public int IndexOf(string entry) => entry.Length == 0 ? 0 : _entries.GetValueOrDefault(entry, _steps.Count);

    public bool Has(string entry) => entry is "" or End || _entries.ContainsKey(entry);

    /// <summary>Titles contain a "/", names of entries don't.</summary>
    public static bool IsOtherConversation(string target) => target.Contains('/');

    /// <summary>Splits "Dialogue/Kimi_Nakano @ cactus" into title and entry. The title is empty within the same conversation.</summary>
    public static (string Title, string Entry) SplitTarget(string target)
    {
        if (!IsOtherConversation(target))
        {
            return ("", target);
        }

        string[] halves = target.Split(" @ ", 2);
        return (halves[0], halves.ElementAtOrDefault(1) ?? "");
    }

    internal void Add(DialogueStep step) => _steps.Add(step);

    internal bool AddEntry(string name) => name != End && _entries.TryAdd(name, _steps.Count);
}
