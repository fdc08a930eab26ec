using System.Numerics;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

/// <summary>The pose editor's lists: what to do, which part of the body, how far it turns.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PoseShaping : AvatarPart
{
    private const string Bones = "bones";
    private const float Farthest = 120f;

    private static readonly Vector3[] Axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    [MenuRows("POSE", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Hold still", Editor.Freeze, "pause"),
        new("Move again", Editor.Release, "play"),
        .. ActionOption.Groups(Bones).Select(g => ActionRow.To(g, () => [.. ActionOption.Read(Bones, g).Select(b => ActionRow.To(b.Text, () => Turns(b)))], "person")),
    ];

    private IReadOnlyList<ActionRow> Turns(ActionOption bone)
    {
        Editor.Freeze();
        string[] names = [bone.Icon, .. bone.More];
        return
        [
            .. Axes.Zip(names).Where(static a => a.Second != "-").Select(a => Turn(bone.Key, a.Second.TrimStart('-'), a.Second[0] == '-' ? -a.First : a.First)),
            new("As it was", () => Editor.Turn(bone.Key, Vector3.Zero), "undo"),
        ];
    }

    private ActionRow Turn(string bone, string name, Vector3 axis) => new(name, static () => { })
    {
        Slider = new(-Farthest, Farthest, () => Vector3.Dot(Editor.TurnOf(bone), axis), degrees =>
        {
            var now = Editor.TurnOf(bone);
            Editor.Turn(bone, now + (axis * (degrees - Vector3.Dot(now, axis))));
        }),
    };
}
