using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Foundation;

// The player of this machine, among all players that stand in the scene.
public static partial class AllStaticMemberVariable
{
    public static bool isThisMyPlayer(SceneObject targetPlayer) => targetPlayer.Get<Avatar>()?.IsOwn == true;

    /// <summary>The player, or what else carries that tag, behind a number that all machines know; null if it is gone.</summary>
    public static SceneObject? findXWithNetView(string tag, int netViewId) =>
        GameState.World.All<NetView>().FirstOrDefault(v => v.Id == netViewId && v.Object.Tag == tag)?.Object;

    /// <summary>True if the player may use a flashlight; without one a text says so.</summary>
    public static bool hasPlayerFlashlight() => !Refuse(!DialogueManager.Instance.Lua.IsTrue("MiyaneHas/Flashlight"), Tale.Now.Torchless);
}
