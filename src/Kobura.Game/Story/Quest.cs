using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

public sealed partial class Quest
{
    private readonly IReadOnlyList<(Script? Condition, QuestHint Hint)> _hints;
    private readonly (Script? Condition, QuestHint Hint)? _offer;
    private readonly Script? _beginCondition, _doneCondition, _progressScript;
    private readonly Func<QuestHint>? _findHint;

    internal Quest(TextBlock entry, Scripts scripts)
    {
        questName = entry.Name;
        questNameDisplay = entry["title"];
        FirstState = entry["starts"] is { Length: > 0 } state ? state : QuestState.unassigned;
        Description = entry["tells"];
        DoneText = entry["ends"];
        (OldName, Riddle, IsUrgent) = (entry["was"], entry["riddle"], entry["soon"].Length > 0);
        PreviousQuests = [.. new[] { entry["after"] }.Concat(OtherQuest().Matches(entry["begins"] + entry["asks"]).Select(static m => m.Groups[1].Value))
            .Where(static q => q.Length > 0).Distinct()];
        (_beginCondition, _doneCondition, _progressScript) = (Condition(entry["begins"], scripts), Condition(entry["done"], scripts), Condition(entry["count"], scripts));
        _offer = entry["asks"] is { Length: > 0 } asks ? Read(asks, scripts) : null;
        _hints = [.. entry.All("hint").Select(h => Read(h, scripts))];
    }

    /// <summary>Creates a quest whose present step comes from a function. Other code ends the quest.</summary>
    public Quest(string name, string title, string tells, Func<QuestHint> hint)
    {
        (questName, questNameDisplay, FirstState, Description, DoneText, OldName, Riddle, PreviousQuests) = (name, title, QuestState.unassigned, tells, tells, "", "", []);
        (_hints, _findHint) = ([(null, new QuestHint(tells, ""))], hint);
    }

    /// <summary>The quest's key, such as "School/First Day".</summary>
    public string questName { get; }

    public string questNameDisplay { get; }

    public string FirstState { get; }

    public string Description { get; }

    public string DoneText { get; }

    public IEnumerable<string> Steps => _hints.Select(static h => h.Hint.Text).Distinct();

    public string OldName { get; }

    public IReadOnlyList<string> PreviousQuests { get; }

    /// <summary>The homework sheet of the quest, or "CHESS"; empty for quests without a riddle.</summary>
    public string Riddle { get; }

    public bool IsUrgent { get; }

    /// <summary>The person who gives the quest, even if that is impossible now; empty for none.</summary>
    public string Giver => _offer is { } asks && SchoolPeople.Find(asks.Hint.Target) is { } who ? who.Name : "";

    public QuestHint? Offer(Scripts scripts) => _offer is { } asks && scripts.Holds(asks.Condition) ? asks.Hint : null;

    /// <summary>Whether the quest begins by itself now.</summary>
    public bool Begins(Scripts scripts) => _beginCondition is not null && scripts.Holds(_beginCondition);

    /// <summary>Whether the quest ends by itself now.</summary>
    public bool IsDone(Scripts scripts) => _doneCondition is not null && scripts.Holds(_doneCondition);

    /// <summary>A text such as "3/7"; empty for quests that count nothing.</summary>
    public string Progress(Scripts scripts) => _progressScript is null ? "" : scripts.Evaluate(_progressScript) as string ?? "";

    public QuestHint Hint(Scripts scripts) => _findHint?.Invoke() ?? _hints.FirstOrDefault(h => scripts.Holds(h.Condition)).Hint ?? new QuestHint(Description, "");

    [GeneratedRegex("""Quest\["(.+?)"\]""")]
    private static partial Regex OtherQuest();

    private Script? Condition(string text, Scripts scripts) => text.Length > 0 ? scripts.Compile("return " + text, $"Quest \"{questName}\"") : null;

    /// <summary>Reads a hint: "{condition} What to do. -> target -> how the things' names begin".</summary>
    private (Script? Condition, QuestHint Hint) Read(string text, Scripts scripts)
    {
        var (told, condition) = ConditionalText.Read(text);
        string[] parts = told.Split("->", 3, StringSplitOptions.TrimEntries);
        return (
            condition.Length == 0 ? null : scripts.Compile("return " + condition, $"Hint of \"{questName}\""),
            new QuestHint(parts[0], parts.ElementAtOrDefault(1) ?? "") { ThingPrefix = parts.ElementAtOrDefault(2) ?? "" });
    }
}
