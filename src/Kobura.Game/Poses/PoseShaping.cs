using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Opens the pose editor and the saved poses from the action menu.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PoseShaping : AvatarPart
{
    [MenuAction("POSE", "V1")]
    private void OpenEditor() => World.Interface.Open<PoseScreen>();

    [MenuRows("POSE", "V2")]
    private IReadOnlyList<ActionRow> More() => [new("Kept and shared poses", () => SideMenu.Open(World, PoseMenu.Entrance), "pose")];
}
