namespace Kobura.Game.Story;

/// <summary>A conversation as it is written. <see cref="Talk"/> leads through it.</summary>
public sealed class Conversation(string title, string from)
{
    /// <summary>The target that ends a conversation.</summary>
    public const string End = "end";

    /// <summary>The entry for taking leave: one may always go there.</summary>
    public const string Bye = "bye";

    private readonly Dictionary<string, int> _entries = [];
    private readonly List<DialogueStep> _steps = [];

    public string Title { get; } = title;

    /// <summary>File and line where it begins.</summary>
    public string From { get; } = from;

    public IReadOnlyList<DialogueStep> Steps => _steps;

    /// <summary>Called once all of it was said; then it is complete. Null for conversations that can start again.</summary>
    public Action? Heard { get; init; }

    /// <summary>Where an entry begins; "" is the beginning, an unknown one and "end" lie behind the last line.</summary>
    public int Find(string entry) => entry.Length == 0 ? 0 : _entries.GetValueOrDefault(entry, _steps.Count);

    public bool Has(string entry) => entry is "" or End || _entries.ContainsKey(entry);

    /// <summary>Whether a target is the title of another conversation, such as "Dialogue/Kimi_Nakano".</summary>
    public static bool IsOther(string target) => target.Contains('/');

    /// <summary>Title and entry of a target: "Dialogue/Kimi_Nakano", "Dialogue/Kimi_Nakano @ cactus" or "cactus". Without a title it is in the same one.</summary>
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
