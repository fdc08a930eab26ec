using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Motions;

/// <summary>
/// Keeps poses that players made, here or elsewhere, to what a body naturally does: it looks after a person whose
/// animator rests or plays something streamed. Who applies a pose to other bones calls <see cref="Keep"/>.
/// </summary>
public sealed class NaturalPose : Component
{
    // Degrees between the thighs of a long stride.
    private const float Stride = 75f;

    /// <summary>Turns every bone that is beyond its limits back to them; both legs stay together as a walk needs them.</summary>
    public static void Keep(Skeleton bones)
    {
        foreach (var (_, joints) in BodyJoint.Groups)
        {
            foreach (var joint in joints)
            {
                if (bones[joint.Bone] is { } bone)
                {
                    bone.LocalRotation = joint.Rotation(joint.Angles(bone.LocalRotation));
                }
            }
        }

        KeepLegsTogether(bones);
    }

    protected override void OnLateFrame(float seconds)
    {
        bool isPosed = Object.Get<Animator>() is { } animator && (!animator.Enabled || animator.StateName() == PersonController.Streamed);
        if (isPosed && Object.Get<RagDoll>() is not { IsOn: true } && Object.Get<Skeleton>() is { } bones)
        {
            Keep(bones);
        }
    }

    private static void KeepLegsTogether(Skeleton bones)
    {
        if (bones["RightUpLeg"] is not { } right || bones["LeftUpLeg"] is not { } left)
        {
            return;
        }

        var (joint, other) = (BodyJoint.Find("RightUpLeg")!, BodyJoint.Find("LeftUpLeg")!);
        var (r, l) = (joint.Angles(right.LocalRotation), other.Angles(left.LocalRotation));
        float over = (MathF.Abs(r.X - l.X) - Stride) / 2f;
        if (over > 0f)
        {
            var back = new Vector3(MathF.CopySign(over, r.X - l.X), 0f, 0f);
            right.LocalRotation = joint.Rotation(r - back);
            left.LocalRotation = other.Rotation(l + back);
        }
    }
}
