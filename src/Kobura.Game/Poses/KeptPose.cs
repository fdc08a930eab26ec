using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A pose in the form in which it is saved and shared.</summary>
public sealed class KeptPose
{
    internal const int MostJoints = 200;

    public const string Body = "PelvisRoot";

    public List<Turn> turns = [];

    /// <summary>Position of the body; null for poses that only turn bones. See <see cref="PoseEditor.Pelvis"/>.</summary>
    public Vector3? pelvis;

    public static KeptPose Of(PoseEditor editor)
    {
        if (!editor.IsStill)
        {
            editor.Object.Get<Face>()?.PutOnBones();
        }

        return new() { turns = [.. Joints.Select(joint => TurnTo(joint, editor.TurnOf(joint)))], pelvis = editor.Pelvis };
    }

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
        pose.turns.AddRange(FaceBones.AnglesFor(face).Select(static f => TurnTo(BodyJoint.Find(f.Bone)!, f.Angles)).Where(t => pose.turns.All(known => known.bone != t.bone)).ToArray());
        return pose;
    }

    public static KeptPose? Read(string text) => Records.TryFromJson<KeptPose>(text) is { } pose && pose.IsWhole ? pose : null;

    public IEnumerable<(BodyJoint Joint, Vector3 Angles)> Known() =>
        from turn in turns let joint = BodyJoint.Find(turn.bone) where joint is not null select (joint, new Vector3(turn.x, turn.y, turn.z));

    private static IEnumerable<BodyJoint> Joints => BodyJoint.Groups.SelectMany(static g => g.Joints);

    /// <summary>Whether the pose is valid. Unknown joints are allowed.</summary>
    public bool IsWhole =>
        turns.Count is > 0 and <= MostJoints && turns.All(static t => t?.bone is { Length: < 40 } && float.IsFinite(t.x + t.y + t.z))
        && turns.DistinctBy(static t => t.bone).Count() == turns.Count && (pelvis is not { } at || float.IsFinite(at.X + at.Y + at.Z));

    public bool Has(BodyJoint joint) => turns.Any(t => t.bone == joint.Bone);

    /// <summary>A joint that the pose lacks has its usual angles, which are 0.</summary>
    public Vector3 AnglesOf(BodyJoint joint) => turns.Find(t => t.bone == joint.Bone) is { } turn ? new Vector3(turn.x, turn.y, turn.z) : Vector3.Zero;

    /// <summary>If both poses have a joint, the other pose decides its angles.</summary>
    public KeptPose With(KeptPose other) => new() { turns = [.. turns.Where(t => other.turns.All(o => o.bone != t.bone)), .. other.turns], pelvis = other.pelvis ?? pelvis };

    public KeptPose Part(Func<BodyJoint, bool> joints) => new()
    {
        turns = [.. turns.Where(t => BodyJoint.Find(t.bone) is { } joint && joints(joint))],
        pelvis = joints(BodyJoint.Find(Body)!) ? pelvis : null,
    };

    public KeptPose Only(Func<WalkPart, bool> parts) => new() { turns = [.. turns.Where(t => WalkPart.Of(t.bone) is { } part && parts(part))] };

    public void Show(PoseEditor editor)
    {
        foreach (var (joint, angles) in Known())
        {
            editor.Turn(joint, angles);
        }

        editor.Pelvis = pelvis ?? editor.Pelvis;
    }

    public void AddTo(Clip clip, float time)
    {
        foreach (var (joint, angles) in Known())
        {
            clip.Rotate(joint.Bone, time, joint.Rotation(angles));
        }

        if (pelvis is { } at)
        {
            clip.Move(Body, time, NaturalPose.ClampPelvis(at));
        }
    }

    // Angles are rounded to hundredths of a degree, which keeps texts short. Adding 0 turns -0 into 0.
    private static Turn TurnTo(BodyJoint joint, Vector3 angles) =>
        new() { bone = joint.Bone, x = MathF.Round(angles.X, 2) + 0f, y = MathF.Round(angles.Y, 2) + 0f, z = MathF.Round(angles.Z, 2) + 0f };

    /// <summary>The angles of one joint in degrees.</summary>
    public sealed class Turn
    {
        public string bone = "";

        public float x, y, z;
    }
}
