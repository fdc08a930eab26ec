/*
 * Keeps the quest things by name and answers what the player can read about or do with each. Its
 * answers come from the scripts of the dialogue manager, so they follow the state of the story.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Story;

public sealed class KeyItemManager : Manager<KeyItemManager>
{
    private Dictionary<string, KeyItem> _items = [];

    public IEnumerable<KeyItem> Items => _items.Values;

    private static Scripts Scripts => DialogueManager.Instance.Lua.Scripts;

    public KeyItem? Find(string name) => _items.GetValueOrDefault(name);

    /// <summary>The prompt of a thing; empty if there is none now.</summary>
    public string getCorrectInformation(string name) =>
        Find(name) is not { } item || !item.IsPresent(Scripts) ? "" : item.Label(Scripts) is { Length: > 0 } label ? label : item.Remark(Scripts);

    public bool IsUsable(string name) => Find(name) is { } item && item.IsPresent(Scripts) && item.Label(Scripts).Length > 0;

    /// <summary>
    /// Asks IsUsable again, so a call for a thing that has no label now changes nothing.
    /// </summary>
    public void doCorrectAction(SceneObject thing, string name)
    {
        if (!IsUsable(name) || Find(name) is not { } item)
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioSucess();
        Scripts.Run(item.Action);
        if (item.UsedMessage.Length > 0)
        {
            World.Interface.Notice(item.UsedMessage);
        }

        thing.ActiveSelf = !item.IsUsedUp;
        // Saving comes after the action, so that progress made by its script can be included.
        QuestManager.Instance.saveStoryModeProgress();
    }

    protected override void OnWake()
    {
        base.OnWake();
        ReadStories();
    }

    /// <summary>
    /// Replaces all items at once; two things with the same name make ToDictionary throw.
    /// </summary>
    internal void ReadStories() => _items = Tale.AllInEdition.SelectMany(static t => t.ReadThings(Scripts)).ToDictionary(static i => i.Name);
}
