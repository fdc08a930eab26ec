/*
 * Plays an animation in two stages: a short clip leads from the present pose to the first shown
 * frame, then OnFrame starts the real clip. Packed data is first read on a worker thread by a
 * single routine, which passes the result to the other Play. OnFrame ends the animation when the
 * body is no longer still or the clip has run out. After that, OnLateFrame slows the joints of
 * other players' avatars and, near somebody, holds the trunk in place.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>Moves an avatar by an animation that a player has made, until the avatar walks or <see cref="PoseEditor"/> turns a bone.</summary>
[PartOf(Home.Avatar)]
public sealed class AnimationPlayer : AvatarPart
{
    private const float FirstPoseSeconds = 0.3f;

    /// <summary>
    /// Reading that took 0.1 seconds is followed by a pause of 0.9 seconds, so a stream of new
    /// animations keeps a worker busy for about a tenth of the time.
    /// </summary>
    private const float ReadPauseFactor = 9f;

    private const float MostDegreesPerSecond = 720f;

    private const float HandAtHipsDegreesPerSecond = 6f;

    private static readonly BodyJoint[] Joints = [.. BodyJoint.Groups.SelectMany(static g => g.Joints).Where(static j => !j.IsFace)];

    private static readonly BodyJoint[] Trunk = [BodyJoint.Find(KeptPose.Body)!, BodyJoint.Find("Hips")!];

    // Null for the player's own avatar, and for other players' avatars without a pose.
    private (Quaternion Meant, Quaternion Shown)[]? _jointTurns;

    /// <summary>
    /// The hand's position is measured at the end of a late frame and sets the speed limit of the
    /// next one.
    /// </summary>
    private bool _hasBegun, _isHandAtHips;
    private Clip? _clip;
    /// <summary>
    /// Only the newest data waits here. Setting it to null also cancels a read that is under way.
    /// </summary>
    private byte[]? _unreadAnimation;
    private Routine? _reading;

    /// <summary>The animation that moves the avatar; null for a still pose or none.</summary>
    public KeptAnimation? Playing { get; private set; }

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();

    /// <summary>
    /// Needs at least one frame. Without a clip, OnFrame builds one when the lead-in is over. If
    /// the body isn't still after freezing, nothing new starts.
    /// </summary>
    public void Play(KeptAnimation animation, Clip? clip = null)
    {
        _unreadAnimation = null;
        Editor.Freeze();
        if (Editor.IsStill)
        {
            var coming = new Clip("coming");
            KeptPose.Of(Editor).AddTo(coming, 0f);
            (animation.Frames.FirstOrDefault(static f => !f.IsSkipped) ?? animation.Frames[0]).Pose.AddTo(coming, FirstPoseSeconds);
            Start(coming, 1f);
            (Playing, _clip, _hasBegun) = (animation, clip, false);
        }
    }

    /// <param name="packed">The result of <see cref="KeptAnimation.Pack()"/>. Invalid data shows nothing.</param>
    public void Play(byte[] packed)
    {
        _unreadAnimation = packed;
        if (_reading is null or { IsDone: true })
        {
            _reading = StartRoutine(Read());
        }

        IEnumerable<Wait> Read()
        {
            while (_unreadAnimation is { } next)
            {
                var took = TimeSpan.Zero;
                var read = Task.Run(() =>
                {
                    long began = Stopwatch.GetTimestamp();
                    var animation = KeptAnimation.Unpack(next);
                    var clip = animation?.ToClip();
                    took = Stopwatch.GetElapsedTime(began);
                    return (Animation: animation, Clip: clip);
                });
                yield return Wait.For(read);
                // The arrays are compared by reference. A newer animation or a call of Stop during
                // the read has changed the field, so the outdated result is dropped.
                if (_unreadAnimation == next)
                {
                    // Cleared for unreadable data too, or the loop would read the same bytes again
                    // and again.
                    _unreadAnimation = null;
                    if (read is { IsCompletedSuccessfully: true, Result: { Animation: not null } it })
                    {
                        Play(it.Animation, it.Clip);
                    }
                }

                yield return Wait.RealSeconds(ReadPauseFactor * (float)took.TotalSeconds);
            }
        }
    }

    /// <summary>The body keeps its present pose.</summary>
    public void Stop()
    {
        _unreadAnimation = null;
        End();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Editor.Turning += Stop;
    }

    protected override void OnFrame(float seconds)
    {
        if (Playing is not { } animation)
        {
            return;
        }

        // A single frame is already reached by the lead-in clip, so it ends there. Longer
        // animations end here only after their own clip has begun and run out.
        if (!Editor.IsStill || (!Clips.IsPlaying && (_hasBegun || animation.Frames.Count == 1)))
        {
            End();
        }
        else if (!Clips.IsPlaying)
        {
            _hasBegun = true;
            Start(_clip ?? animation.ToClip(), animation.Speed / 100f);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        // Dropping the turns makes the next pose start without a limit, instead of turning from
        // angles that are long out of date.
        if (IsOwn || Object.Get<PoseEditor>() is not { IsStill: true })
        {
            _jointTurns = null;
        }
        else
        {
            LimitJointSpeed(_jointTurns ??= new (Quaternion, Quaternion)[Joints.Length], World.Time.RealDelta * (_isHandAtHips ? HandAtHipsDegreesPerSecond : MostDegreesPerSecond));
        }

        _isHandAtHips = _jointTurns is not null && HandsAtHips.Has(Object.Get<Skeleton>()!);
        if (_hasBegun && Playing is { } animation && CalmBody.IsNearSomebody(Object))
        {
            KeepTrunk(animation);
        }
    }

    private void LimitJointSpeed((Quaternion Meant, Quaternion Shown)[] turns, float most)
    {
        for (int i = 0; i < turns.Length; i++)
        {
            if (Editor.Bone(Joints[i].Bone) is not { } bone)
            {
                continue;
            }

            // If nothing else has turned the joint since the last frame, its goal stays the same.
            var (meant, shown) = turns[i];
            // With a goal of 90 degrees and a limit of 12, the joint shows 12, then 24. Taking the
            // bone's own 12 as the new goal would stop it there.
            meant = bone.LocalRotation == shown ? meant : bone.LocalRotation;
            // A new entry is all zeros, which is no rotation, so the joint takes its first angle
            // at once.
            bone.LocalRotation = shown == default ? meant : Angles.Toward(shown, meant, most);
            turns[i] = (meant, bone.LocalRotation);
        }
    }

    /// <summary>The hips stay in place and only turn sideways, since other players see an animation before a moderator has checked it.</summary>
    private void KeepTrunk(KeptAnimation animation)
    {
        foreach (var joint in Trunk)
        {
            if (Editor.Bone(joint.Bone) is { } bone)
            {
                // X and Z come from the first frame, and only Y follows the clip.
                bone.LocalRotation = joint.Rotation(animation.Frames[0].Pose.AnglesOf(joint) with { Y = joint.Angles(bone.LocalRotation).Y });
            }
        }

        if (animation.Frames.Select(static f => f.Pose.pelvis).FirstOrDefault(static p => p is not null) is { } place)
        {
            Editor.Bone(KeptPose.Body)?.LocalPosition = NaturalPose.ClampPelvis(place);
        }
    }

    private void End()
    {
        Playing = null;
        Clips.Stop();
    }

    private void Start(Clip clip, float speed)
    {
        Clips.Speed = speed;
        Clips.Play(clip);
    }
}
