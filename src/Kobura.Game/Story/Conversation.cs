namespace Kobura.Game.Story;

/// <summary>The lines of a conversation. <see cref="Talk"/> runs through them.</summary>
public sealed class Conversation(string title, string from)
{
    /// <summary>The target that ends a conversation.</summary>
    public const string End = "end";

    /// <summary>The entry for saying goodbye.</summary>
    public const string Bye = "bye";

    private readonly Dictionary<string, int> _entries = [];
    private readonly List<DialogueStep> _steps = [];

    public string Title { get; } = title;

    /// <summary>File and line where the conversation begins.</summary>
    public string From { get; } = from;

    public IReadOnlyList<DialogueStep> Steps => _steps;

    /// <summary>Called after the last line. Without it, students may add a farewell, and answers from earlier talks aren't offered again.</summary>
    public Action? Heard { get; init; }

    /// <summary>Number of the line where an entry begins: 0 for "", and the number behind the last line for "end" and unknown entries.</summary>
    public int Find(string entry) => entry.Length == 0 ? 0 : _entries.GetValueOrDefault(entry, _steps.Count);

    public bool Has(string entry) => entry is "" or End || _entries.ContainsKey(entry);

    /// <summary>Whether a target is the title of another conversation, such as "Dialogue/Kimi_Nakano".</summary>
    public static bool IsOther(string target) => target.Contains('/');

    /// <summary>
    /// Splits a target into title and entry: "Dialogue/Kimi_Nakano", "Dialogue/Kimi_Nakano
    /// @ cactus" or "cactus". The title is empty within the same conversation.
    /// </summary>
    public static (string Title, string Entry) Part(string target)
    {
        if (!IsOther(target))
        {
            return ("", target);
        }

        string[] halves = target.Split(" @ ", 2);
        return (halves[0], halves.ElementAtOrDefault(1) ?? "");
    }

    internal void Add(DialogueStep step) => _steps.Add(step);

    internal bool AddEntry(string name) => name != End && _entries.TryAdd(name, _steps.Count);
}
