namespace Kobura.Engine;

/// <summary>Plays single clips over the movement of an <see cref="Animator"/> on the same object.</summary>
public sealed class ClipPlayer : Component
{
    private PoseTargets? _targets;

    public Clip? Current { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds of the clip that have played, over all its rounds.</summary>
    public float Time { get; set; }

    public float Speed { get; set; } = 1f;

    public void Play(Clip clip)
    {
        Current = clip;
        Time = 0f;
        IsPlaying = true;
    }

    public void Stop() => IsPlaying = false;

    protected internal override void OnEnable() => World.Get<AnimationSystem>();

    internal void Advance(float seconds)
    {
        if (!IsPlaying || Current is not { } clip)
        {
            return;
        }

        float before = Time;
        Time += seconds * Speed;
        IsPlaying = clip.Loops || Time < clip.Length;
        float now = clip.Loops && clip.Length > 0f ? Time % clip.Length : Time;
        _targets ??= new PoseTargets(Object);
        int[] places = _targets.Bind(clip);
        for (int i = 0; i < places.Length; i++)
        {
            if (places[i] >= 0 && _targets[places[i]] is { } target)
            {
                clip.Tracks[i].Apply(now, target);
            }
        }

        // Includes events at the very end of the clip.
        ClipEvents.Raise(Object, clip, before, IsPlaying ? Time : Time + 0.001f);
    }
}
