using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Story;

/// <summary>Knows what each lock of the story needs, as the table "locks" tells.</summary>
public sealed class StoryLocks : Manager<StoryLocks>
{
    private readonly Dictionary<string, (string Says, Script? Opens, Script? Tried)> _locks = [];

    private static Scripts Scripts => DialogueManager.Instance.Lua.Scripts;

    /// <summary>What the player reads of a lock as long as it holds; empty once it would open.</summary>
    public string Says(string name) => _locks.TryGetValue(name, out var it) && !Opens(it.Opens) ? it.Says : "";

    /// <summary>Tries a lock, and tells the player if it stays shut. What isn't locked opens.</summary>
    public bool Try(string name)
    {
        if (name.Length == 0 || !_locks.TryGetValue(name, out var it) || Opens(it.Opens))
        {
            return true;
        }

        AudioManagerArchive.Instance.playAudioDoorIsLocked1();
        World.Interface.Notice(it.Says);
        if (it.Tried is { } tried)
        {
            Scripts.Run(tried);
            QuestManager.Instance.saveStoryModeProgress();
        }

        return false;
    }

    protected override void OnWake()
    {
        base.OnWake();
        Scripts.Register("OwnsSkill", static a => Skill.All.Any(s => s.Item == a.FirstOrDefault() as string && s.IsOwned));
        foreach (var entry in TextTable.Read("locks", "quests").Blocks)
        {
            string from = $"Lock \"{entry.Name}\"";
            _locks[entry.Name] = (entry["says"], Compile("return ", entry["opens"]), Compile("", entry["tried"]));
            Script? Compile(string before, string text) => text.Length > 0 ? Scripts.Compile(before + text, from) : null;
        }
    }

    /// <summary>An empty condition is never met: that lock has no key.</summary>
    private static bool Opens(Script? condition) => condition is not null && Scripts.Holds(condition);
}
