using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>Holds a person still and turns single bones, until another action or a walk begins.</summary>
public sealed class PoseEditor : Component
{
    private static readonly Engagement Kind = new("holds still", Bars.None, Bars.Posture | Bars.Hands);

    private const float Going = 0.3f;

    private const float DraftEvery = 5f;

    private readonly Dictionary<Transform, (Vector3 Place, Quaternion Turn)> _before = [];
    private float _untilDraft = DraftEvery;

    /// <summary>Raised before this class turns or moves a bone.</summary>
    public event Action? Turning;

    public bool IsStill => Object.Get<Animator>() is { Enabled: false };

    public void Freeze()
    {
        if (!IsStill && Engagements.Of(Object).Begin(Kind with { Ends = Move }))
        {
            Object.Get<Face>()?.Hold();
            Object.Get<Animator>()?.Enabled = false;
        }
    }

    public void Release() => Engagements.Of(Object).End(Kind);

    /// <summary>The body's position in metres, relative to the person's place on the ground. It stays within natural limits.</summary>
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

    /// <summary>The angles of a joint in degrees, as the player reads them.</summary>
    public Vector3 TurnOf(BodyJoint joint) => Bone(joint.Bone) is { } bone ? joint.Angles(bone.LocalRotation) : Vector3.Zero;

    public void Turn(BodyJoint joint, Vector3 angles)
    {
        if (Bone(joint.Bone) is { } bone)
        {
            Remember(bone);
            bone.LocalRotation = joint.Rotation(angles);
        }
    }

    /// <summary>The position and rotation of a bone before the pose began.</summary>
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

    private bool IsShaped => _before.Count > 0 && Object.Get<Avatar>()?.IsOwn == true;

    private void Remember(Transform bone)
    {
        Turning?.Invoke();
        Freeze();
        _before.TryAdd(bone, (bone.LocalPosition, bone.LocalRotation));
    }

    /// <summary>A closed room or window also ends the pose.</summary>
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
