using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>A quest as it is written in "quests".</summary>
public sealed class Quest
{
    private readonly List<(Script? Condition, QuestHint Hint)> _hints = [];

    internal Quest(TextBlock entry, Scripts scripts)
    {
        questName = entry.Name;
        questNameDisplay = entry["title"];
        Starts = entry["starts"] is { Length: > 0 } state ? state : QuestState.unassigned;
        Tells = entry["tells"];
        Ends = entry["ends"];
        Asks = entry["asks"].Split("->", 2, StringSplitOptions.TrimEntries) is [{ Length: > 0 } text, var who] ? new QuestHint(text, who) : null;
        foreach (string hint in entry.All("hint"))
        {
            int close = hint.StartsWith('{') ? hint.IndexOf("} ", StringComparison.Ordinal) : -1;
            string[] parts = hint[(close < 0 ? 0 : close + 2)..].Split("->", 2, StringSplitOptions.TrimEntries);
            _hints.Add((
                close < 0 ? null : scripts.Compile("return " + hint[1..close], $"Hint of \"{questName}\""),
                new QuestHint(parts[0], parts.ElementAtOrDefault(1) ?? "")));
        }
    }

    /// <summary>Its key, such as "School/First Day".</summary>
    public string questName { get; }

    public string questNameDisplay { get; }

    /// <summary>Its state in a new game.</summary>
    public string Starts { get; }

    /// <summary>What it is about.</summary>
    public string Tells { get; }

    /// <summary>What is told of it once it is done.</summary>
    public string Ends { get; }

    /// <summary>All that has to be done, in order.</summary>
    public IEnumerable<string> Steps => _hints.Select(static h => h.Hint.Text);

    /// <summary>Who waits for somebody to take it on, and where; null if the player comes upon it by themselves.</summary>
    public QuestHint? Asks { get; }

    /// <summary>What to do next: the first hint that holds.</summary>
    public QuestHint Hint(Scripts scripts) => _hints.FirstOrDefault(h => scripts.Holds(h.Condition)).Hint ?? new QuestHint(Tells, "");
}
