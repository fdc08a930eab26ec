using System.Text;
using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;

namespace Kobura.Game.Poses;

/// <summary>Poses that the player has made, and those of others. The avatar takes the chosen one at once.</summary>
[Screen("poses")]
public sealed class PoseMenu : KeptHereAndOnline
{
    protected override string Title => "Poses";

    protected override string Icon => "pose";

    private static PoseEditor Editor => UIOptions.Instance.targetPlayer!.GetOrAdd<PoseEditor>();

    protected override SlotPage<string> Here() =>
        new LocalSlots<KeptPose>(this, new SaveSlots<KeptPose>("poses-safes"), "pose", "Name of this pose", "Take this pose")
        {
            Present = static () => KeptPose.Of(Editor),
            IsWhole = static pose => pose.IsWhole,
            Apply = static pose => pose.Show(Editor),
            Nothing = "Shape a pose with the pose editor and keep it here under a name.",
            Pictures = "poses-pictures",
        };

    protected override SlotPage<ListedCreation> Online() =>
        new CreationsPage(this, "pose", "pose", "Name of this pose", "Take this pose")
        {
            Present = static () => Encoding.UTF8.GetBytes(Records.ToJson(KeptPose.Of(Editor))),
            Apply = static (listed, data) => Take(PoseLibrary.Pose(listed, data)),
            Categories = PoseLibrary.Categories,
            ReadyPicture = listed => PoseLibrary.Picture(World, "pose", listed),
            Nothing = "Poses that you keep online can be shown to others.",
            IsShared = true,
        };

    private static bool Take(KeptPose? pose)
    {
        if (pose is null)
        {
            return false;
        }

        pose.Show(Editor);
        return true;
    }
}
