using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Keeps the poses and animations that players made to what a body can naturally do. The game's own movements stay as they
/// are.
/// </summary>
public sealed class NaturalPose : Component
{
    private const float MostStrideDegrees = 75f;

    // A middle finger that stands out alone would be a rude gesture.
    private const float MostFingerGapDegrees = 25f;

    // Where the pelvis can be, in metres from the avatar's position: low enough to sit on the ground, high enough to sit on a wall.
    private static readonly (Vector3 Least, Vector3 Most) PelvisRoom = (new(-0.4f, 0.09f, -0.4f), new(0.4f, 0.9f, 0.4f));

    public static void Limit(Skeleton bones)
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

        if (bones["PelvisRoot"] is { } pelvis)
        {
            pelvis.LocalPosition = ClampPelvis(pelvis.LocalPosition);
        }

        KeepLegsTogether(bones);
        KeepFingersTogether(bones);
    }

    public static void KeepFingersTogether(Skeleton bones)
    {
        KeepFingersTogether(bones, "RightHand");
        KeepFingersTogether(bones, "LeftHand");
    }

    public static Vector3 ClampPelvis(Vector3 pelvis) => Vector3.Clamp(pelvis, PelvisRoom.Least, PelvisRoom.Most);

    /// <summary>Whether a body shows a pose or animation that players made, instead of a movement of the game.</summary>
    public static bool IsPosed(Animator body) => !body.Enabled || body.StateName() == PersonController.StreamedState;

    protected override void OnLateFrame(float seconds)
    {
        if (Object.Get<Animator>() is { } animator && IsPosed(animator) && Object.Get<RagDoll>() is not { IsOn: true } && Object.Get<Skeleton>() is { } bones)
        {
            Limit(bones);
        }
    }

    private static void KeepFingersTogether(Skeleton bones, string hand)
    {
        for (int i = 1; i <= 2; i++)
        {
            var joint = BodyJoint.Find($"{hand}Middle{i}")!;
            if (bones[joint.Bone] is { } middle && bones[$"{hand}Index{i}"] is { } index && bones[$"{hand}Ring{i}"] is { } ring)
            {
                var turned = joint.Angles(middle.LocalRotation);
                float least = MathF.Min(joint.Angles(index.LocalRotation).X, joint.Angles(ring.LocalRotation).X) - MostFingerGapDegrees;
                middle.LocalRotation = turned.X < least ? joint.Rotation(turned with { X = least }) : middle.LocalRotation;
            }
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
        float over = (MathF.Abs(r.X - l.X) - MostStrideDegrees) / 2f;
        if (over > 0f)
        {
            var back = new Vector3(MathF.CopySign(over, r.X - l.X), 0f, 0f);
            right.LocalRotation = joint.Rotation(r - back);
            left.LocalRotation = other.Rotation(l + back);
        }
    }
}
