/*
 * Offers the poses kept on this machine and those kept online to the player's own avatar. Both
 * pages lead to Take, which shows the chosen pose through the avatar's PoseEditor.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Screen("poses")]
public sealed class PoseMenu : KeptHereAndOnline
{
    public static MenuDoor Entrance { get; } = new("poses", "Poses", "pose");

    protected override string Title => "Poses";

    protected override string Icon => "pose";

    /// <summary>
    /// Looked up at each use, so it follows the present avatar. There must be one.
    /// </summary>
    private static PoseEditor Editor => Avatar.Own(GameState.World)!.Object.GetOrAdd<PoseEditor>();

    protected override SlotPage<string> Here() => PosePages.Here(this, Take, static () => Editor);

    protected override SlotPage<ListedCreation> Online() => PosePages.Online(this, static (pose, _) => Take(pose), static () => Editor);

    private static void Take(KeptPose pose)
    {
        // The message appears only if a custom walk was on and the world accepted its reset, but
        // the pose is shown either way.
        if (Editor.Object.Get<OwnWalk>() is { IsOn: true } && GameState.World.Do(ShowWalk.Of(null)))
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("Custom Walk RESET");
        }

        pose.Show(Editor);
    }
}
