/*
 * Holds the text, the opening condition and the script for a failed attempt of the locks in the
 * "locks" table, by name. OnWake compiles them; Says and TryOpen test the condition at each call,
 * so a lock follows the story without being told of changes.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Story;

public sealed class StoryLocks : Manager<StoryLocks>
{
    private readonly Dictionary<string, (string Says, Script? Opens, Script? Tried)> _locks = [];

    private static Scripts Scripts => DialogueManager.Instance.Lua.Scripts;

    /// <summary>The text of a shut lock; empty once the player can open it.</summary>
    public string Says(string name) => _locks.TryGetValue(name, out var it) && !Opens(it.Opens) ? it.Says : "";

    public bool TryOpen(string name)
    {
        // A name without an entry opens freely. An entry with an empty "opens" has no condition
        // and stays shut here.
        if (name.Length == 0 || !_locks.TryGetValue(name, out var it) || Opens(it.Opens))
        {
            return true;
        }

        AudioManagerArchive.Instance.playAudioDoorIsLocked1();
        World.Interface.Notice(it.Says);
        if (it.Tried is { } tried)
        {
            // Runs before the save, so that what the script changes can be saved with it.
            Scripts.Run(tried);
            QuestManager.Instance.saveStoryModeProgress();
        }

        return false;
    }

    protected override void OnWake()
    {
        base.OnWake();
        // An argument that is missing or no string becomes null, which can match only a skill
        // whose Item is null.
        Scripts.Register("OwnsSkill", static a => Skill.All.Any(s => s.Item == a.FirstOrDefault() as string && s.IsOwned));
        foreach (var entry in TextTable.Read("locks", "quests").Blocks)
        {
            string from = $"Lock \"{entry.Name}\"";
            // "opens" is an expression and gets "return " in front to yield a value; "tried" runs
            // as it is. A repeated name replaces the earlier entry.
            _locks[entry.Name] = (entry["says"], Compile("return ", entry["opens"]), Compile("", entry["tried"]));
            Script? Compile(string before, string text) => text.Length > 0 ? Scripts.Compile(before + text, from) : null;
        }
    }

    /// <summary>A lock without a condition never opens for the player.</summary>
    private static bool Opens(Script? condition) => condition is not null && Scripts.Holds(condition);
}
