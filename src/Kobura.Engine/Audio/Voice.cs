using System.Numerics;

namespace Kobura.Engine;

/// <summary>A sound while it plays.</summary>
public sealed class Voice
{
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

    public float Pitch { get; set; }

    /// <summary>Where it sounds from, or null for everywhere.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Metres after which it can't be heard.</summary>
    public float Range { get; set; } = 20f;

    public bool IsDone { get; private set; }

    /// <summary>Seconds that have played.</summary>
    public float Time { get; private set; }

    /// <summary>How loud the left and the right ear hear it.</summary>
    public float Left { get; private set; }

    public float Right { get; private set; }

    /// <summary>Where the output is in the samples; it runs on its own clock so that sound never stutters with frames.</summary>
    internal double Head { get; set; }

    /// <summary>What the output last used, to glide from.</summary>
    internal float LastLeft { get; set; }

    internal float LastRight { get; set; }

    public void Stop() => IsDone = true;

    internal void Advance(float seconds)
    {
        Time += seconds * Pitch;
        IsDone |= !Loops && Time >= Sound.Seconds;
    }

    internal void Hear(Transform? ears, float loudness)
    {
        float volume = Volume * loudness;
        (Left, Right) = (volume, volume);
        if (Place is not { } place || ears is null)
        {
            return;
        }

        var way = ears.InverseDirection(place - ears.Position);
        float distance = way.Length();
        float near = Math.Clamp(1f - (distance / Range), 0f, 1f);
        float side = distance < 0.3f ? 0f : way.X / distance * 0.7f;
        (Left, Right) = (volume * near * near * MathF.Min(1f, 1f - side), volume * near * near * MathF.Min(1f, 1f + side));
    }
}
