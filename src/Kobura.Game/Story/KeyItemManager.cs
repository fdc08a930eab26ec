using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>
/// What the player reads of things that matter to quests, and what happens when they take them, as the table "items"
/// tells by the things' names.
/// </summary>
public sealed class KeyItemManager : Manager<KeyItemManager>
{
    private Dictionary<string, KeyItem> _items = [];

    public IEnumerable<KeyItem> Items => _items.Values;

    /// <summary>The prompt of a thing; empty while nothing is to be done with it.</summary>
    public string getCorrectInformation(string name) =>
        _items.GetValueOrDefault(name) is { } item && item.IsWanted(DialogueManager.Instance.Lua.Scripts) ? item.Label : "";

    public void doCorrectAction(SceneObject thing, string name)
    {
        if (getCorrectInformation(name).Length == 0)
        {
            return;
        }

        var item = _items[name];
        AudioManagerArchive.Instance.playAudioSucess();
        DialogueManager.Instance.Lua.Scripts.Run(item.Action);
        if (item.Found.Length > 0)
        {
            DialogueManager.Instance.ShowAlert(item.Found);
        }

        thing.ActiveSelf = !item.IsTaken;
        QuestManager.Instance.saveStoryModeProgress();
    }

    protected override void OnWake()
    {
        base.OnWake();
        var scripts = DialogueManager.Instance.Lua.Scripts;
        _items = TextTable.Read("items", "quests").Blocks.ToDictionary(static e => e.Name, e => new KeyItem(e, scripts));
    }
}
