/*
 * Saves, stops the music and loads the first scene. As a screen it is empty and calls Choose as
 * soon as it is shown, so its menu door works like a command; the quit dialog calls Choose
 * directly.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

[Screen("other-games")]
[MenuDoor("Other games", "home", "Back to the first screen", Order = 14)]
public sealed class OtherGames : Screen
{
    public static void Choose(World world)
    {
        // The save is flushed before the scene changes, so the game that is chosen next doesn't
        // start ahead of it.
        SaveGame.Instance.autoSaveReturn();
        SaveGame.Instance.Flush();
        AudioManagerArchive.Instance.stopBackgroundMusic();
        world.LoadScene(AllStaticMemberVariable.SCENE_GENERIC_START);
    }

    protected override Widget Build() => new();

    protected override void OnShown() => Choose(World);
}
