using System.Numerics;

namespace Kobura.Engine;

/// <summary>A sound while it plays.</summary>
public sealed class Voice
{
    // The output is a little behind the game: what has ended may still be on its way to the ears.
    private const float OnItsWay = 0.3f;

    // Highest playing speed, as a multiple of the usual one. It limits the memory that the mixer needs.
    private const float Fastest = 8f;

    private float _presence = 1f;
    private float _fade;
    private float _silentFor;
    private float _patience;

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

    public float Pitch { get; set => field = value > 0f ? MathF.Min(value, Fastest) : 0f; }

    /// <summary>How fast it passes: its pitch, and how much this playing differs from others.</summary>
    internal float Speed => Pitch * (1f + (Difference * Sound.Varies));

    /// <summary>From -1, as much lower as the sound may be, to 1.</summary>
    internal float Difference { get; init; }

    /// <summary>The scene in which it was asked for, if it was still being made then and would puzzle in another one.</summary>
    internal Scene? Awaits { get; set; }

    /// <summary>Where it sounds from, or null for everywhere.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Metres after which it can't be heard.</summary>
    public float Range { get; set; } = 20f;

    /// <summary>0 is clear, 1 is as from behind a wall.</summary>
    public float Muffled { get; set; }

    public bool IsDone { get; private set; }

    /// <summary>Seconds that have played.</summary>
    public float Time { get; private set; }

    /// <summary>True while it waits in silence to go on.</summary>
    public bool IsPaused => _patience > 0f && _presence == 0f;

    /// <summary>How loud the left and the right ear hear it.</summary>
    public float Left { get; private set; }

    public float Right { get; private set; }

    /// <summary>True when nothing of it is left to hear.</summary>
    internal bool IsGone => _silentFor > OnItsWay;

    /// <summary>Where the output is in the samples; it runs on its own clock so that sound never stutters with frames.</summary>
    internal double Head { get; set; }

    /// <summary>What the output last used, to glide from; null before its first moment, which comes at full loudness.</summary>
    internal (float Left, float Right)? Last { get; set; }

    /// <summary>Share of each sample's change that passes: less is duller.</summary>
    internal float Brightness { get; private set; } = 1f;

    /// <summary>What the dull ears heard last.</summary>
    internal (float Left, float Right) Dull { get; set; }

    /// <summary>Ends it at once, but without a crack.</summary>
    public void Stop()
    {
        IsDone = true;
        _presence = 0f;
        if (!Sound.IsMade)
        {
            // No first moment may come at full loudness now.
            (Left, Right) = (0f, 0f);
        }
    }

    /// <summary>Lets it rise from silence, or from where it was sinking.</summary>
    public void FadeIn(float seconds) => (_presence, _fade, _patience) = (_fade < 0f ? _presence : 0f, 1f / seconds, 0f);

    /// <summary>Lets it sink into silence, and ends it then.</summary>
    public void FadeOut(float seconds) => (_fade, _patience) = (-1f / seconds, 0f);

    /// <summary>Lets it sink into silence and wait there: <see cref="FadeIn"/> makes it go on. Without that it ends after a while.</summary>
    public void Pause(float seconds, float patience) => (_fade, _patience) = (-1f / seconds, patience);

    internal void Advance(float seconds)
    {
        _silentFor = IsDone ? _silentFor + seconds : 0f;
        if (IsPaused)
        {
            _patience -= seconds;
            IsDone |= _patience <= 0f;
            return;
        }

        if (!Sound.IsMade && _fade >= 0f)
        {
            // It begins when it is there.
            return;
        }

        Time += seconds * Speed;
        IsDone |= !Loops && Time >= Sound.Seconds;
        _presence = Math.Clamp(_presence + (_fade * seconds), 0f, 1f);
        if (_fade < 0f && _presence == 0f && _patience == 0f)
        {
            Stop();
        }
    }

    internal void Hear(Transform? ears, float loudness)
    {
        float volume = Volume * loudness * _presence * _presence;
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

        // Air and walls take the bright part away first.
        Brightness = MathF.Pow(0.07f, MathF.Max(Muffled, far * far * 0.7f));
    }

    /// <summary>Lets both ears hear only that part of it, until they listen anew.</summary>
    internal void Soften(float part) => (Left, Right) = (Left * part, Right * part);
}
