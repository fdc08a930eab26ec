/*
 * Shows administrators the story's quests and variables and lets them change most of them. Content
 * gathers the entries into one list, Row builds a line for each by its type, and the controls pass
 * their change to Set, which applies, saves and announces it. Displayed values come from Lua,
 * while changes go through QuestManager.
 */
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using static Kobura.Stage.Saves.JSONStoryMode;

namespace Kobura.Game.Story;

[Screen("story-state")]
[MenuDoor("State of the story", "book", "For administrators", Order = 141, IsForAdmins = true)]
public sealed class StoryState : SideMenu
{
    /// <summary>
    /// The drop-down works with positions in this array, both to show a state and to set one. A
    /// state that isn't in it gives the index -1.
    /// </summary>
    private static readonly string[] States = [QuestState.unassigned, QuestState.active, QuestState.success, "failure"];

    protected override string Title => "State of the story";

    protected override string Icon => "book";

    private static DialogueLua Lua => DialogueManager.Instance.Lua;

    protected override Widget Content()
    {
        var quests = QuestManager.Instance;
        // With the start menu open, the quests are read from the save file before the list and its
        // Lua values are built.
        if (Interface.Screen<StartMenu>() is not null)
        {
            quests.loadQuestsFromSaveGameFile();
        }

        var list = new ScrollList { Name = "state", RowHeight = 56f };
        list.Show<object>([.. quests.allStorymodeQuests, .. quests.allStorymodeVariables, .. quests.allStorymodeVariablesInt], Row);
        return list;
    }

    /// <summary>
    /// Integer variables get a plain label, so they can be seen but not changed here.
    /// </summary>
    private static Widget Row(object entry) => entry switch
    {
        JSONStoryModeQuest quest => Line(
            quest.questName,
            new DropDown(States, Array.IndexOf(States, Lua.QuestState(quest.questName)), i => Set(
                quest.questName, States[i], () => QuestManager.Instance.setQuestSate(quest.questName, States[i])))
            {
                Width = 150f,
            }),
        JSONStoryModeVariable it => Line(it.variableName, new Toggle(
            "", Lua.IsTrue(it.variableName),
            on => Set(it.variableName, on ? "True" : "False", () => QuestManager.Instance.setVariableQuest(it.variableName, on)))),
        JSONStoryModeVariableInt it => Line(it.variableName, new Label($"{Lua[it.variableName]}") { Verbatim = true }),
        _ => new Widget(),
    };

    private static Row Line(string name, Widget value) =>
        new() { Gap = 10f, Across = Align.Center, Children = { new Label(name) { Name = name, Verbatim = true, Grow = 1f }, value } };

    /// <summary>
    /// The change and the ban on posting high scores both come before the save, so that it can hold
    /// both. Nothing here lifts the ban again.
    /// </summary>
    private static void Set(string name, string value, Action set)
    {
        set();
        SaveGame.Instance.newJSON.jsonStoryMode.playerCanPostHighscore = false;
        QuestManager.Instance.saveStoryModeProgress();
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D($"{name} set to {value}");
    }
}
