/*
 * Plays the states of one animator layer and leaves the result in Pose. Each Step first takes an
 * open transition, then gathers the clips of the state's motion, moves Rounds on, mixes the clips
 * by their shares and blends in the pose that was kept on entry. Time is counted in rounds of the
 * motion instead of seconds, so that clips of different lengths stay in step with each other.
 */
using System.Numerics;

namespace Kobura.Engine;

internal sealed class LayerPlayer(Animator animator, AnimatorLayer layer)
{
    private readonly List<(Clip Clip, float Share)> _clips = [];

    // The pose that the layer had when it entered its state, and from which it blends.
    private readonly Pose _left = new();
    private readonly Pose _scratch = new();
    private float[]? _mask;

    private float _blendSeconds, _blendSecondsLeft;

    private double _roundsAtEntry;
    private float _speed = 1f;

    public AnimatorLayer Layer => layer;

    public Pose Pose { get; } = new();

    public float Weight { get; set; } = layer.Weight;

    public AnimatorState? State { get; private set; } = layer.First;

    public double Rounds { get; private set; }

    public bool IsBlending => _blendSecondsLeft > 0f;

    public Vector3 GroundVelocity { get; private set; }

    public int TimesEntered { get; private set; }

    public void Enter(AnimatorState state, float blend, float time = 0f, float speed = 1f)
    {
        _speed = speed;
        TimesEntered++;
        _left.CopyFrom(Pose);
        // Another state with the same motion carries on at the current round, so the movement
        // doesn't jump; otherwise the state begins at the given time, which is in rounds.
        Rounds = state.Motion is not null && state.Motion == State?.Motion && state != State ? Rounds : time;
        _roundsAtEntry = Rounds;
        State = state;
        // Before the first Step the pose has no bones, so there is nothing to blend from.
        _blendSeconds = _blendSecondsLeft = Pose.Bones.Length == 0 ? 0f : blend;
    }

    public float[]? MaskFor(PoseTargets targets)
    {
        // Binding a clip can add targets, and the mask needs a number for each of them.
        if (layer.Mask is { } mask && _mask?.Length != targets.Count)
        {
            _mask = mask.For(targets);
        }

        return _mask;
    }

    public void Step(float seconds, PoseTargets targets, Span<float> parameters)
    {
        if (!animator.IsLed && FindTransition(parameters) is { } way)
        {
            animator.UseTriggers(way.When);
            Enter(way.To, way.BlendSeconds);
        }

        _clips.Clear();
        State?.Motion?.Gather(animator, 1f, _clips);
        float length = 0f;
        var ground = Vector3.Zero;
        var animations = animator.World.Get<AnimationSystem>();
        foreach (var (clip, share) in _clips)
        {
            animations.MarkPlayed(clip);
            // Binding can add targets, so it comes before Mix, which fits the poses to the count
            // of targets before it samples into them.
            targets.Bind(clip);
            length += clip.Length * share;
            ground += clip.GroundVelocity * share;
        }

        float rate = Rate(ground.Length());
        GroundVelocity = ground * rate;
        double before = Rounds;
        // Two clips of 1 s and 2 s with shares of 0.5 give a length of 1.5 s, so 0.03 s at rate 1
        // adds 0.02 rounds.
        Rounds += length > 0f ? seconds * rate / length : 0f;
        Mix(targets);
        _blendSecondsLeft = MathF.Max(0f, _blendSecondsLeft - seconds);
        if (_blendSecondsLeft > 0f)
        {
            float t = _blendSecondsLeft / _blendSeconds;
            // The old pose fades out smoothly: with a quarter of the blend left, it still counts
            // 0.25 * 0.25 * 2.5 = 0.16.
            Pose.MixIn(_left, t * t * (3f - (2f * t)));
        }

        if (_clips.Count > 0)
        {
            // Only the clip with the largest share raises events, so mixed walks don't step twice;
            // the first one wins a tie.
            var main = _clips[0];
            foreach (var clip in _clips)
            {
                main = clip.Share > main.Share ? clip : main;
            }

            ClipEvents.Raise(animator.Object, main.Clip, before * main.Clip.Length, Rounds * main.Clip.Length);
        }
    }

    private AnimatorTransition? FindTransition(ReadOnlySpan<float> parameters)
    {
        foreach (var way in layer.TransitionsFromAny)
        {
            if (way.IsOpen(parameters, Rounds - _roundsAtEntry))
            {
                if (way.To != State && way.To.Name != State?.ContinuedState)
                {
                    return way;
                }

                // The goal is already playing or continued by this state, so later transitions of
                // this list aren't tried, but those of the state are.
                break;
            }
        }

        foreach (var way in State?.Transitions ?? [])
        {
            if (way.IsOpen(parameters, Rounds - _roundsAtEntry))
            {
                return way;
            }
        }

        return null;
    }

    private float Rate(float ground)
    {
        float rate = animator.Speed * _speed * State!.Speed * (State.SpeedParameter is { } by ? animator.GetFloat(by) : 1f);

        // Fits the steps to the wanted pace: 3 over a clip's ground speed of 2 plays 1.5 times as
        // fast. Nearly still clips are left out, as the division would explode.
        return State.PaceParameter is { } pace && ground > 0.05f
            ? rate * Math.Clamp(animator.GetFloat(pace) / ground, 0.6f, 1.8f)
            : rate;
    }

    private void Mix(PoseTargets targets)
    {
        Pose.Reset(targets);
        float sum = 0f;
        foreach (var (clip, share) in _clips)
        {
            // At 2.3 rounds, a looping clip of 2 s is sampled at 0.6 s, and one that doesn't loop
            // stays at its end.
            float time = (float)(clip.Loops ? Rounds - Math.Floor(Rounds) : Math.Min(Rounds, 1.0)) * clip.Length;
            if (sum == 0f)
            {
                targets.Sample(clip, time, Pose);
            }
            else
            {
                _scratch.Reset(targets);
                targets.Sample(clip, time, _scratch);
                // Keeps a running average: shares of 0.5, 0.3 and 0.2 mix the second clip in at
                // 0.375 and the third at 0.2.
                Pose.MixIn(_scratch, share / (sum + share));
            }

            sum += share;
        }
    }
}
