/*
 * Adds a button to the "Game" settings that sets the story back to its start. Ask picks a warning
 * that fits the save game, and progress is deleted only in the callback that runs once the player
 * agrees.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

internal static class StorySettings
{
    [Listed]
    private static readonly SettingsRows Rows = new("Game", static page =>
    {
        page.AddHeading("Story");
        page.Children.Add(new Button("Begin the story anew", () => Ask(page.Keeper.World), Roles.Button, "book") { Name = "restart-story" });
    });

    private static void Ask(World world)
    {
        // Some editions share a save game. Their stories begin anew, too.
        var told = QuestManager.Instance.allStorymodeQuests.Select(static q => q.questName).ToHashSet();
        // True if the save holds a quest that was started but isn't among the quests loaded here.
        // A foreign quest that is still unassigned doesn't count, as there is nothing in it to
        // lose.
        bool goesFurther = SaveGame.Instance.newJSON.jsonStoryMode.storymodeQuests.Exists(q => q.questState != QuestState.unassigned && !told.Contains(q.questName));
        string loses = goesFurther ? "Quests, what you know and your reputation go back to the first day, in Tokaze High too. Your looks and things stay."
            : "Quests, what you know and your reputation go back to the first day. Your looks and things stay.";
        world.Interface.Ask("Begin the story anew?", loses, "Begin anew", () =>
        {
            SaveGame.Instance.deleteStoryModeProgress();
            AudioManagerArchive.Instance.playAudioSucess();
            world.Interface.Notice("The story begins anew", Roles.Success);
        }, destroys: true);
    }
}
