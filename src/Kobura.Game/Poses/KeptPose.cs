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
        turns = [.. Joints.Select(joint => (joint.Bone, Angles: editor.TurnOf(joint))).Select(static j => new Turn { bone = j.Bone, x = Rounded(j.Angles.X), y = Rounded(j.Angles.Y), z = Rounded(j.Angles.Z) })],
        pelvis = editor.Pelvis,
    };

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

    // Nobody sees less than that, and texts stay short.
    private static float Rounded(float degrees) => MathF.Round(degrees, 2);

    /// <summary>The angles of one joint in degrees.</summary>
    public sealed class Turn
    {
        public string bone = "";

        public float x, y, z;
    }
}
