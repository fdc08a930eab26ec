using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A pose as it is kept and shared: the angles of all joints that players can turn, and how high the body is.</summary>
public sealed class KeptPose
{
    // Limit of joints. Bodies have fewer; poses from elsewhere may name some that these lack.
    internal const int Most = 200;

    /// <summary>The bone on which all others hang.</summary>
    public const string Body = "PelvisRoot";

    public List<Turn> turns = [];

    /// <summary>See <see cref="PoseEditor.Pelvis"/>; poses that only turn bones have none.</summary>
    public Vector3? pelvis;

    public static KeptPose Of(PoseEditor editor)
    {
        if (!editor.IsStill)
        {
            editor.Object.Get<Face>()?.PutOnBones();
        }

        return new() { turns = [.. Joints.Select(joint => TurnTo(joint, editor.TurnOf(joint)))], pelvis = editor.Pelvis };
    }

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
            else if (track is { Kind: ClipTrackKind.Position, Target: Body })
            {
                pose.pelvis = now.AsVector3();
            }
        }

        var face = Expression.Of(value => clip.Tracks.FirstOrDefault(t => t.Kind == ClipTrackKind.Value && t.Target == value)?.Curve.At(time).X ?? 0f);
        pose.turns.AddRange(FaceBones.Of(face).Select(static f => TurnTo(BodyJoint.Find(f.Bone)!, f.Angles)).Where(t => pose.turns.All(known => known.bone != t.bone)).ToArray());
        return pose;
    }

    /// <summary>The pose in a text from anywhere, or null if it isn't whole.</summary>
    public static KeptPose? Read(string text) => Records.TryFromJson<KeptPose>(text) is { } pose && pose.IsWhole ? pose : null;

    /// <summary>The joints that bodies have, with their angles.</summary>
    public IEnumerable<(BodyJoint Joint, Vector3 Angles)> Known() =>
        from turn in turns let joint = BodyJoint.Find(turn.bone) where joint is not null select (joint, new Vector3(turn.x, turn.y, turn.z));

    private static IEnumerable<BodyJoint> Joints => BodyJoint.Groups.SelectMany(static g => g.Joints);

    /// <summary>No more joints than bodies have, each once, and no angle that none can have. Names that this body lacks are passed over.</summary>
    public bool IsWhole =>
        turns.Count is > 0 and <= Most && turns.All(static t => t?.bone is { Length: < 40 } && float.IsFinite(t.x + t.y + t.z))
        && turns.DistinctBy(static t => t.bone).Count() == turns.Count && (pelvis is not { } at || float.IsFinite(at.X + at.Y + at.Z));

    public bool Has(BodyJoint joint) => turns.Any(t => t.bone == joint.Bone);

    /// <summary>A joint that it lacks is as usual.</summary>
    public Vector3 AnglesOf(BodyJoint joint) => turns.Find(t => t.bone == joint.Bone) is { } turn ? new Vector3(turn.x, turn.y, turn.z) : Vector3.Zero;

    /// <summary>The same pose with what another one holds.</summary>
    public KeptPose With(KeptPose other) => new() { turns = [.. turns.Where(t => other.turns.All(o => o.bone != t.bone)), .. other.turns], pelvis = other.pelvis ?? pelvis };

    /// <summary>The same of some joints alone.</summary>
    public KeptPose Part(Func<BodyJoint, bool> joints) => new()
    {
        turns = [.. turns.Where(t => BodyJoint.Find(t.bone) is { } joint && joints(joint))],
        pelvis = joints(BodyJoint.Find(Body)!) ? pelvis : null,
    };

    /// <summary>The same of some parts of the body alone.</summary>
    public KeptPose Only(Func<WalkPart, bool> parts) => new() { turns = [.. turns.Where(t => WalkPart.Of(t.bone) is { } part && parts(part))] };

    /// <summary>Holds a person still in this pose, as far as it is natural.</summary>
    public void Show(PoseEditor editor)
    {
        foreach (var (joint, angles) in Known())
        {
            editor.Turn(joint, angles);
        }

        editor.Pelvis = pelvis ?? editor.Pelvis;
    }

    /// <summary>Has a clip pass through the pose at that time, as far as it is natural.</summary>
    public void AddTo(Clip clip, float time)
    {
        foreach (var (joint, angles) in Known())
        {
            clip.Rotate(joint.Bone, time, joint.Rotation(angles));
        }

        if (pelvis is { } at)
        {
            clip.Move(Body, time, NaturalPose.Within(at));
        }
    }

    // Nobody sees less than a hundredth of a degree, and texts stay short. Adding 0 makes -0 the same as 0.
    private static Turn TurnTo(BodyJoint joint, Vector3 angles) =>
        new() { bone = joint.Bone, x = MathF.Round(angles.X, 2) + 0f, y = MathF.Round(angles.Y, 2) + 0f, z = MathF.Round(angles.Z, 2) + 0f };

    /// <summary>The angles of one joint in degrees.</summary>
    public sealed class Turn
    {
        public string bone = "";

        public float x, y, z;
    }
}
