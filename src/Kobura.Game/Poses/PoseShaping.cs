using System.Numerics;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

/// <summary>The pose editor's lists: what to do, which part of the body, how far it turns.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PoseShaping : AvatarPart
{
    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    [MenuRows("POSE", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Hold still", Editor.Freeze, "pause"),
        new("Move again", Editor.Release, "play"),
        .. BodyJoint.Groups.Select(g => ActionRow.To(g.Name, () => [.. g.Joints.Where(static j => j.Text.Length > 0).Select(j => ActionRow.To(j.Text, () => Turns(j)))], "person")),
    ];

    [MenuAction("POSE", "V2")]
    private void OpenPoses() => SideMenu.Open(World, new MenuDoor("poses", "Poses", "pose"));

    private IReadOnlyList<ActionRow> Turns(BodyJoint joint)
    {
        Editor.Freeze();
        return
        [
            .. Enumerable.Range(0, 3).Where(axis => joint.Turns[axis].Name.Length > 0).Select(axis => Turn(joint, axis)),
            new("As it was", () => Editor.Undo(joint), "undo"),
        ];
    }

    private ActionRow Turn(BodyJoint joint, int axis) => new(joint.Turns[axis].Name, static () => { })
    {
        Slider = new(
            joint.Turns[axis].Least, joint.Turns[axis].Most, () => Editor.TurnOf(joint)[axis],
            degrees => Editor.Turn(joint, Editor.TurnOf(joint).WithElement(axis, degrees))),
    };
}
