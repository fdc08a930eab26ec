using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>The way back to the first screen, where another of the games can be chosen. What was reached in this one is kept.</summary>
[Screen("other-games")]
[MenuDoor("Other games", "home", "Back to the first screen", Order = 14)]
public sealed class OtherGames : Screen
{
    public static void Choose(World world)
    {
        // The save game is read anew behind the first screen, and not all that changes it saves it.
        SaveGame.Instance.autoSaveReturn();
        SaveGame.Instance.Flush();
        AudioManagerArchive.Instance.stopBackgroundMusic();
        world.LoadScene(AllStaticMemberVariable.SCENE_GENERIC_START);
    }

    protected override Widget Build() => new();

    protected override void OnShown() => Choose(World);
}
