/*
 * Adds two entries to the POSE menu of the own avatar: one opens the pose editor, the other the
 * menu of kept and shared poses.
 */
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[PartOf(Home.OwnAvatar)]
public sealed class PoseShaping : AvatarPart
{
    [MenuAction("POSE", "V1")]
    private void OpenEditor() => World.Interface.Open<PoseScreen>();

    [MenuRows("POSE", "V2")]
    private IReadOnlyList<ActionRow> More() => [new("Kept and shared poses", () => SideMenu.Open(World, PoseMenu.Entrance), "pose")];
}
