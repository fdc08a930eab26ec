using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Poses;

/// <summary>A part of the body that can keep its pose while the legs walk.</summary>
public sealed record WalkPart(string Text, IReadOnlyList<string> Bones)
{
    public static IReadOnlyList<WalkPart> All { get; } =
    [
        new("Head", ["Neck", "Head"]),
        new("Chest", ["Spine", "Spine1", "Spine2", "Spine3"]),
        .. BodyJoint.Groups.Where(static g => g.Name.EndsWith("arm", StringComparison.Ordinal)).Select(static g => new WalkPart(g.Name, [.. g.Joints.Select(static j => j.Bone)]) { IsArm = true }),
    ];

    public bool IsArm { get; private init; }

    public static WalkPart? Of(string bone) => All.FirstOrDefault(p => p.Bones.Contains(bone));
}
