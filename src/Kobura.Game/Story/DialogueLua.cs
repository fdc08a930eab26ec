/*
 * Keeps variables and quest states in two dictionaries and lets scripts reach them through Lua
 * tables. The constructor registers four functions, then runs Tables to wrap them. Writes from
 * scripts are reported to VariableSet or QuestSet, while the game's own writes through the indexer
 * and SetQuestState are not.
 */
using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>The values that conversations and the game share. Scripts call them <c>Variable["Name"]</c> and <c>Quest["Name"]</c>.</summary>
public sealed class DialogueLua : IDisposable
{
    /// <summary>
    /// Both tables stay empty, because Lua calls __index and __newindex only for absent keys. The
    /// closures keep the four functions after their global names are cleared.
    /// </summary>
    private const string Tables =
        """
        local function table(read, write)
          return setmetatable({}, { __index = function(_, key) return read(key) end, __newindex = function(_, key, value) write(key, value) end })
        end
        Variable = table(ReadVariable, WriteVariable)
        Quest = table(ReadQuest, WriteQuest)
        ReadVariable, WriteVariable, ReadQuest, WriteQuest = nil, nil, nil, nil
        """;

    private readonly Dictionary<string, object> _variables = [];
    private readonly Dictionary<string, string> _quests = [];

    public DialogueLua(Log log)
    {
        Scripts = new Scripts(log);
        Scripts.Register("ReadVariable", a => this[Name(a)]);
        // Reads VariableSet at each call, so a handler set after construction is told too.
        Scripts.Register("WriteVariable", a => Write(Name(a), a[1], VariableSet));
        Scripts.Register("ReadQuest", a => QuestState(Name(a)));
        Scripts.Register("WriteQuest", a => WriteQuest(Name(a), a[1]));
        // Has to follow the registrations, as the script picks up the four functions by name.
        Scripts.Run(Tables);
    }

    public Scripts Scripts { get; }

    /// <summary>Called after a script, not the game, has set a variable.</summary>
    public Action<string>? VariableSet { get; set; }

    /// <summary>Called when a script, not the game, asks for another state of a quest. The handler has to set it.</summary>
    public Action<string, string>? QuestSet { get; set; }

    public object? this[string variable]
    {
        get => _variables.GetValueOrDefault(variable);
        set => Write(variable, value, null);
    }

    /// <summary>
    /// Only a boolean true counts; 1.0 or the text "true" gives false.
    /// </summary>
    public bool IsTrue(string variable) => this[variable] is true;

    public string QuestState(string quest) => _quests.GetValueOrDefault(quest, Story.QuestState.unassigned);

    public void SetQuestState(string quest, string state) => _quests[quest] = state;

    public void Dispose() => Scripts.Dispose();

    private static string Name(object?[] arguments) => arguments[0]?.ToString() ?? "";

    /// <summary>
    /// Null removes the variable, so a script that assigns nil later reads nil.
    /// </summary>
    private object? Write(string variable, object? value, Action<string>? told)
    {
        if (value is null)
        {
            _variables.Remove(variable);
        }
        else
        {
            _variables[variable] = value;
        }

        told?.Invoke(variable);
        return null;
    }

    /// <summary>
    /// Stores nothing itself: without a handler the quest keeps its state. Nil asks for unassigned.
    /// </summary>
    private object? WriteQuest(string quest, object? state)
    {
        QuestSet?.Invoke(quest, state?.ToString() ?? Story.QuestState.unassigned);
        return null;
    }
}
