using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Poses;

/// <summary>A pose as it is kept and shared: the angles of all joints that players can turn, and how high the body is.</summary>
public sealed class KeptPose
{
    public List<Turn> turns = [];

    /// <summary>See <see cref="PoseEditor.Pelvis"/>; poses that only turn bones have none.</summary>
    public Vector3? pelvis;

    public static KeptPose Of(PoseEditor editor) => new()
    {
        turns = [.. Joints.Select(joint => TurnTo(joint, editor.TurnOf(joint)))],
        pelvis = editor.Pelvis,
    };

    /// <summary>The pose in which a clip is at that time.</summary>
    public static KeptPose Of(Clip clip, float time)
    {
        var pose = new KeptPose();
        foreach (var track in clip.Tracks)
        {
            var now = track.Curve.At(time);
            if (track.Kind == ClipTrackKind.Rotation && BodyJoint.Find(track.Target) is { } joint)
            {
                pose.turns.Add(TurnTo(joint, joint.Angles(Quaternion.Normalize(now.AsQuaternion()))));
            }
            else if (track is { Kind: ClipTrackKind.Position, Target: "PelvisRoot" })
            {
                pose.pelvis = now.AsVector3();
            }
        }

        return pose;
    }

    /// <summary>The pose in a text from anywhere, or null if it isn't whole.</summary>
    public static KeptPose? Read(string text) => Records.TryFromJson<KeptPose>(text) is { } pose && pose.IsWhole ? pose : null;

    private static IEnumerable<BodyJoint> Joints => BodyJoint.Groups.SelectMany(static g => g.Joints);

    /// <summary>Every joint once at most, and no angle that none can have.</summary>
    public bool IsWhole =>
        turns.Count > 0 && turns.All(static t => t is not null && BodyJoint.Find(t.bone) is not null && float.IsFinite(t.x + t.y + t.z))
        && turns.DistinctBy(static t => t.bone).Count() == turns.Count && (pelvis is not { } at || float.IsFinite(at.X + at.Y + at.Z));

    /// <summary>Holds a person still in this pose, as far as it is natural.</summary>
    public void Show(PoseEditor editor)
    {
        foreach (var turn in turns)
        {
            editor.Turn(BodyJoint.Find(turn.bone)!, new Vector3(turn.x, turn.y, turn.z));
        }

        editor.Pelvis = pelvis ?? editor.Pelvis;
    }

    /// <summary>Has a clip pass through the pose at that time, as far as it is natural.</summary>
    public void AddTo(Clip clip, float time)
    {
        foreach (var turn in turns)
        {
            clip.Rotate(turn.bone, time, BodyJoint.Find(turn.bone)!.Rotation(new Vector3(turn.x, turn.y, turn.z)));
        }

        if (pelvis is { } at)
        {
            clip.Move("PelvisRoot", time, NaturalPose.Within(at));
        }
    }

    // Nobody sees less than a hundredth of a degree, and texts stay short.
    private static Turn TurnTo(BodyJoint joint, Vector3 angles) =>
        new() { bone = joint.Bone, x = MathF.Round(angles.X, 2), y = MathF.Round(angles.Y, 2), z = MathF.Round(angles.Z, 2) };

    /// <summary>The angles of one joint in degrees.</summary>
    public sealed class Turn
    {
        public string bone = "";

        public float x, y, z;
    }
}
