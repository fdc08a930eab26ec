using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

/// <summary>Begins the story anew, from the settings.</summary>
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
        world.Interface.Ask("Begin the story anew?", "Quests, what you know and your reputation go back to the first day. Your looks and things stay.", "Begin anew", () =>
        {
            SaveGame.Instance.deleteStoryModeProgress();
            AudioManagerArchive.Instance.playAudioSucess();
            world.Interface.Notice("The story begins anew", Roles.Success);
        }, destroys: true);
    }
}
