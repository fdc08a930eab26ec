using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>
/// Holds a person still and turns the bones one by one. A walk ends it.
/// </summary>
public sealed class PoseEditor : Component
{
    private static readonly Engagement Kind = new("holds still", Bars.None, Bars.Posture | Bars.Hands);

    private const float Going = 0.3f;

    /// <summary>Seconds of work that a power cut can cost.</summary>
    private const float DraftEvery = 5f;

    private readonly Dictionary<Transform, (Vector3 Place, Quaternion Turn)> _before = [];
    private float _untilDraft = DraftEvery;

    /// <summary>Told before a bone is turned or moved by hand.</summary>
    public event Action? Turning;

    /// <summary>True while the person keeps its pose.</summary>
    public bool IsStill => Object.Get<Animator>() is { Enabled: false };

    /// <summary>Until the person begins something else, or goes on.</summary>
    public void Freeze()
    {
        if (!IsStill && Engagements.Of(Object).Begin(Kind with { Ends = Move }))
        {
            Object.Get<Face>()?.Hold();
            Object.Get<Animator>()?.Enabled = false;
        }
    }

    public void Release() => Engagements.Of(Object).End(Kind);

    /// <summary>Where the whole body is, in metres from the place of its feet. It takes on the nearest that poses may have.</summary>
    public Vector3 Pelvis
    {
        get => Bone("PelvisRoot")?.LocalPosition ?? default;
        set
        {
            if (Bone("PelvisRoot") is { } pelvis)
            {
                Remember(pelvis);
                pelvis.LocalPosition = NaturalPose.Within(value);
            }
        }
    }

    /// <summary>The angles of a joint, as players read them.</summary>
    public Vector3 TurnOf(BodyJoint joint) => Bone(joint.Bone) is { } bone ? joint.Angles(bone.LocalRotation) : Vector3.Zero;

    /// <summary>Turns a joint as far as it naturally goes.</summary>
    public void Turn(BodyJoint joint, Vector3 angles)
    {
        if (Bone(joint.Bone) is { } bone)
        {
            Remember(bone);
            bone.LocalRotation = joint.Rotation(angles);
        }
    }

    /// <summary>How a bone was when the person stopped.</summary>
    public (Vector3 Place, Quaternion Turn) Before(Transform bone) => _before.TryGetValue(bone, out var before) ? before : (bone.LocalPosition, bone.LocalRotation);

    internal Transform? Bone(string name) => Object.Get<Skeleton>()?[name];

    protected override void OnFrame(float seconds)
    {
        if (IsStill && Object.Get<CharacterBody>()?.Walk.Length() > Going)
        {
            Release();
        }

        _untilDraft -= IsShaped ? seconds : 0f;
        if (_untilDraft < 0f)
        {
            _untilDraft = DraftEvery;
            World.Get<LastPose>().Draft(KeptPose.Of(this));
        }
    }

    /// <summary>Whether it is the player's own pose, and not as it was when they stopped.</summary>
    private bool IsShaped => _before.Count > 0 && Object.Get<Avatar>()?.IsOwn == true;

    private void Remember(Transform bone)
    {
        Turning?.Invoke();
        Freeze();
        _before.TryAdd(bone, (bone.LocalPosition, bone.LocalRotation));
    }

    /// <summary>A lost room or a closed window ends it as well.</summary>
    protected override void OnDestroy() => Note();

    private void Note()
    {
        if (IsShaped)
        {
            World.Get<LastPose>().Note(KeptPose.Of(this));
        }

        _before.Clear();
    }

    private void Move()
    {
        Note();
        Object.Get<Face>()?.Held = FaceParts.None;
        Object.Get<Animator>()?.Enabled = true;
    }
}
