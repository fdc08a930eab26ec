/*
 * Poses a person by writing to single bones while the animator is off. The first change freezes
 * the person by beginning an engagement, and each changed bone is remembered as it was. When the
 * engagement ends, Move notes the pose and hands the bones back to the animator. While the own
 * avatar is posed, a draft is also written every five seconds.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>Holds a person still and turns single bones, until another action or a walk begins.</summary>
public sealed class PoseEditor : Component
{
    private static readonly Engagement Kind = new("holds still", Bars.None, Bars.Posture | Bars.Hands);

    private const float WalkMetresPerSecond = 0.3f;

    private const float DraftSeconds = 5f;

    /// <summary>
    /// An empty dictionary means that no bone was shaped since the last release, and then there is
    /// no pose to note or draft.
    /// </summary>
    private readonly Dictionary<Transform, (Vector3 Place, Quaternion Turn)> _before = [];
    private float _secondsUntilDraft = DraftSeconds;

    /// <summary>Raised before this class turns or moves a bone.</summary>
    public event Action? Turning;

    /// <summary>
    /// The disabled animator itself is the state, so a person without an animator is never still.
    /// </summary>
    public bool IsStill => Object.Get<Animator>() is { Enabled: false };

    public void Freeze()
    {
        // The engagement can be refused. The animator then stays on and IsStill stays false, so
        // callers have to look at IsStill afterwards.
        if (!IsStill && Engagements.Of(Object).Begin(Kind with { Ends = Move }))
        {
            Object.Get<Face>()?.ControlByBones();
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
                // This must come before the write, or the changed place would be remembered as the
                // earlier one.
                Remember(pelvis);
                pelvis.LocalPosition = NaturalPose.ClampPelvis(value);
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

    public (Vector3 Place, Quaternion Turn) Before(Transform bone) => _before.TryGetValue(bone, out var before) ? before : (bone.LocalPosition, bone.LocalRotation);

    internal Transform? Bone(string name) => Object.Get<Skeleton>()?[name];

    protected override void OnFrame(float seconds)
    {
        // Without a CharacterBody the comparison with null is false, and the pose stays.
        if (IsStill && Object.Get<CharacterBody>()?.WalkVelocity.Length() > WalkMetresPerSecond)
        {
            Release();
        }

        // The time counts only while the own avatar is posed. Otherwise the countdown stands still
        // and goes on later from where it was.
        _secondsUntilDraft -= IsOwnAvatarPosed ? seconds : 0f;
        if (_secondsUntilDraft < 0f)
        {
            _secondsUntilDraft = DraftSeconds;
            World.Get<LastPose>().Draft(KeptPose.Of(this));
        }
    }

    private bool IsOwnAvatarPosed => _before.Count > 0 && Object.Get<Avatar>()?.IsOwn == true;

    private void Remember(Transform bone)
    {
        Turning?.Invoke();
        Freeze();
        // Only the first value is kept: after turns to 10° and then 20°, Before still gives the
        // rotation from before the first.
        _before.TryAdd(bone, (bone.LocalPosition, bone.LocalRotation));
    }

    protected override void OnDestroy() => KeepLastPose();

    private void KeepLastPose()
    {
        if (IsOwnAvatarPosed)
        {
            World.Get<LastPose>().Note(KeptPose.Of(this));
        }

        // Clearing also keeps OnDestroy from noting the same pose again after a release.
        _before.Clear();
    }

    private void Move()
    {
        // The pose has to be read before the animator is on again and moves the bones.
        KeepLastPose();
        Object.Get<Face>()?.BoneControlledParts = FaceParts.None;
        Object.Get<Animator>()?.Enabled = true;
    }
}
