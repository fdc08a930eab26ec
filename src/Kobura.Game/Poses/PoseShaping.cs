using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

/// <summary>Leads from the action menu to the pose editor and to the poses that are kept.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PoseShaping : AvatarPart
{
    [MenuAction("POSE", "V1")]
    private void OpenEditor() => World.Interface.Open<PoseScreen>();

    [MenuAction("POSE", "V2")]
    private void OpenPoses() => SideMenu.Open(World, PoseMenu.Way);
}
