/*
 * Divides the upper body and face into parts that a walk can keep, each with its bones. Others
 * look a bone up with Of and choose by IsArm or Face.
 */
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A part of the body that can keep its pose while the legs walk.</summary>
public sealed record WalkPart(string Name, IReadOnlyList<string> Bones)
{
    public static IReadOnlyList<WalkPart> All { get; } =
    [
        new("Head", ["Neck", "Head"]),
        new("Mouth", ["jaw", "lip_Right", "lip_Left"]) { Face = FaceParts.Mouth },
        new("Right eye", ["eye_Right", "eyerid_Right", "eyebrow_a_Right"]) { Face = FaceParts.RightEye },
        new("Left eye", ["eye_Left", "eyerid_Left", "eyebrow_a_Left"]) { Face = FaceParts.LeftEye },
        new("Waist", ["Spine"]),
        new("Lower back", ["Spine1"]),
        new("Upper back", ["Spine2"]),
        new("Chest", ["Spine3"]),
        .. Arm("Right"),
        .. Arm("Left"),
    ];

    public bool IsArm { get; private init; }

    public FaceParts Face { get; private init; }

    /// <summary>
    /// Null means that the bone belongs to no part, and OwnWalk then leaves it to the usual walk.
    /// </summary>
    public static WalkPart? Of(string bone) => All.FirstOrDefault(p => p.Bones.Contains(bone));

    /// <summary>
    /// Bone names are built from the side: "Right" gives "RightShoulder" and "RightArm", and each
    /// finger bone's name gets the same prefix.
    /// </summary>
    private static WalkPart[] Arm(string side) =>
    [
        new($"{side} upper arm", [$"{side}Shoulder", $"{side}Arm"]) { IsArm = true },
        new($"{side} forearm", [$"{side}ForeArm", $"{side}ForeArmRoll"]) { IsArm = true },
        new($"{side} hand", [$"{side}Hand", .. Fingers.Bones.Select(f => side + f.Name)]) { IsArm = true },
    ];
}
