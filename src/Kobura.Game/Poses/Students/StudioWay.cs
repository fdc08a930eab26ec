/*
 * Adds a menu row that opens StudioCast, but only while the active scene is the pose room;
 * elsewhere the list is empty.
 */
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[PartOf(Home.OwnAvatar)]
public sealed class StudioWay : AvatarPart
{
    [MenuRows("POSE", "V3", Order = -1)]
    private IReadOnlyList<ActionRow> Rows() => World.ActiveScene.Name != AllStaticMemberVariable.SCENE_NAME_MAP_POSE_ROOM ? []
        : [new ActionRow("Who shall pose?", () => SideMenu.Open(World, StudioCast.Entrance), "people")];
}
