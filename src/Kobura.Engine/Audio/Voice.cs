using System.Numerics;

namespace Kobura.Engine;

public sealed class Voice
{
    private const float OutputDelaySeconds = 0.3f;

    // As a multiple of the usual pitch.
    private const float MostPitch = 8f;

    private float _fadeLevel = 1f, _fadePerSecond;

    private float _secondsSinceEnd;

    private float _pauseSecondsLeft;

    internal Voice(Sound sound, bool loops, string group)
    {
        Sound = sound;
        Loops = loops;
        Group = group;
    }

    public Sound Sound { get; }

    public bool Loops { get; }

    public string Group { get; }

    public float Volume { get; set; }

    public float Pitch { get; set => field = value > 0f ? MathF.Min(value, MostPitch) : 0f; }

    internal float Speed => Pitch * (1f + (Difference * Sound.PitchVariation));

    /// <summary>Random difference of the pitch, from -1 (as low as the sound may be) to 1 (as high).</summary>
    internal float Difference { get; init; }

    /// <summary>If another scene is entered before the sound has been made, the sound is dropped. Null if it may begin in any scene.</summary>
    internal Scene? OnlyScene { get; set; }

    /// <summary>Place of the sound in the world; null for everywhere.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Metres from which the sound is inaudible.</summary>
    public float Range { get; set; } = 20f;

    /// <summary>How muffled the sound is: 0 is clear, 1 is as from behind a wall.</summary>
    public float Muffled { get; set; }

    public bool IsDone { get; private set; }

    /// <summary>Seconds of the sound that have played.</summary>
    public float Time { get; private set; }

    public bool IsPaused => _pauseSecondsLeft > 0f && _fadeLevel == 0f;

    public float Left { get; private set; }

    public float Right { get; private set; }

    internal bool IsGone => _secondsSinceEnd > OutputDelaySeconds;

    /// <summary>Position of the output in the samples. It follows the output's own clock, so that slow frames don't interrupt the sound.</summary>
    internal double Head { get; set; }

    /// <summary>Loudness at the end of the last output, from which the next one glides. Null before the first output.</summary>
    internal (float Left, float Right)? LastLoudness { get; set; }

    /// <summary>Share of each sample's change that passes: a smaller share sounds duller.</summary>
    internal float Brightness { get; private set; } = 1f;

    internal (float Left, float Right) FilterState { get; set; }

    /// <summary>Ends the voice at once, but without a crack.</summary>
    public void Stop()
    {
        IsDone = true;
        _fadeLevel = 0f;
        if (!Sound.IsMade)
        {
            // Otherwise a moment of the sound could be heard once it has been made.
            (Left, Right) = (0f, 0f);
        }
    }

    public void FadeIn(float seconds) => (_fadeLevel, _fadePerSecond, _pauseSecondsLeft) = (_fadePerSecond < 0f ? _fadeLevel : 0f, 1f / seconds, 0f);

    public void FadeOut(float seconds) => (_fadePerSecond, _pauseSecondsLeft) = (-1f / seconds, 0f);

    /// <summary>Fades the sound out until <see cref="FadeIn"/> continues it. After <paramref name="patience"/> silent seconds it ends.</summary>
    public void Pause(float seconds, float patience) => (_fadePerSecond, _pauseSecondsLeft) = (-1f / seconds, patience);

    internal void Advance(float seconds)
    {
        _secondsSinceEnd = IsDone ? _secondsSinceEnd + seconds : 0f;
        if (IsPaused)
        {
            _pauseSecondsLeft -= seconds;
            IsDone |= _pauseSecondsLeft <= 0f;
            return;
        }

        if (!Sound.IsMade && _fadePerSecond >= 0f)
        {
            return;
        }

        Time += seconds * Speed;
        IsDone |= !Loops && Time >= Sound.Seconds;
        _fadeLevel = Math.Clamp(_fadeLevel + (_fadePerSecond * seconds), 0f, 1f);
        if (_fadePerSecond < 0f && _fadeLevel == 0f && _pauseSecondsLeft == 0f)
        {
            Stop();
        }
    }

    internal void UpdateLoudness(Transform? ears, float loudness)
    {
        float volume = Volume * loudness * _fadeLevel * _fadeLevel;
        float far = 0f;
        (Left, Right) = (volume, volume);
        if (Place is { } place && ears is not null)
        {
            var way = ears.InverseDirection(place - ears.Position);
            float distance = way.Length();
            far = Math.Clamp(distance / Range, 0f, 1f);
            float near = (1f - far) * (1f - far);
            float side = distance < 0.3f ? 0f : way.X / distance * 0.7f;
            (Left, Right) = (volume * near * MathF.Min(1f, 1f - side), volume * near * MathF.Min(1f, 1f + side));
        }

        Brightness = MathF.Pow(0.07f, MathF.Max(Muffled, far * far * 0.7f));
    }

    internal void Soften(float part) => (Left, Right) = (Left * part, Right * part);
}
