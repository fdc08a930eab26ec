using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Poses;

/// <summary>Moves an avatar by an animation that a player made, until it walks on or its bones are turned by hand.</summary>
[PartOf(Home.Avatar)]
public sealed class AnimationPlayer : AvatarPart
{
    /// <summary>Seconds in which a body comes into the first pose.</summary>
    private const float Coming = 0.3f;

    private bool _hasBegun;

    /// <summary>What moves it now; null once it only holds still, or goes its own way.</summary>
    public KeptAnimation? Playing { get; private set; }

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();

    /// <param name="animation">A whole one.</param>
    public void Play(KeptAnimation animation)
    {
        Editor.Freeze();
        if (Editor.IsStill)
        {
            var coming = new Clip("coming");
            KeptPose.Of(Editor).AddTo(coming, 0f);
            (animation.Frames.FirstOrDefault(static f => !f.IsSkipped) ?? animation.Frames[0]).Pose.AddTo(coming, Coming);
            Start(coming, 1f);
            (Playing, _hasBegun) = (animation, false);
        }
    }

    /// <summary>The body stays as it is at this moment.</summary>
    public void Stop()
    {
        Playing = null;
        Clips.Stop();
    }

    protected override void OnFrame(float seconds)
    {
        if (Playing is not { } animation)
        {
            return;
        }

        if (!Editor.IsStill || (!Clips.IsPlaying && (_hasBegun || animation.Frames.Count == 1)))
        {
            Stop();
        }
        else if (!Clips.IsPlaying)
        {
            _hasBegun = true;
            Start(animation.ToClip(), animation.Speed / 100f);
        }
    }

    private void Start(Clip clip, float speed)
    {
        Clips.Speed = speed;
        Clips.Play(clip);
    }
}
