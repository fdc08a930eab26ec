namespace Kobura.Engine;

/// <summary>A minute in stereo would take 8 MB: use a <see cref="SoundFile"/> for long sounds.</summary>
public class Sound(string name, short[] left, short[]? right = null)
{
    public const int SampleRate = 32000;

    internal const float FullScale = 32767f;

    public string Name { get; } = name;

    /// <summary>
    /// Samples for the left ear, or for both if there are none for the right one.
    /// Empty for a <see cref="SoundFile"/> or a <see cref="ComingSound"/>.
    /// </summary>
    public short[] Left { get; } = left;

    public short[]? Right { get; } = right;

    /// <summary>Greatest random change of the pitch at each playing: 0.05 is up to a twentieth higher or lower than usual.</summary>
    public virtual float PitchVariation { get; init; }

    /// <summary>False while a worker still makes the sound, which can be played all the same.</summary>
    public virtual bool IsMade => true;

    /// <summary>Samples for each ear.</summary>
    public virtual int Length => Left.Length;

    public float Seconds => (float)Length / SampleRate;

    internal virtual bool IsStereo => Right is not null;

    /// <summary>The loudest sample between two indices, as a share of the loudest possible one.</summary>
    public float Peak(int from, int to)
    {
        int peak = 0;
        foreach (short[]? side in (ReadOnlySpan<short[]?>)[Left, Right])
        {
            for (int i = from; i < to && i < side?.Length; i++)
            {
                peak = Math.Max(peak, Math.Abs((int)side[i]));
            }
        }

        return peak / FullScale;
    }

    /// <summary>Fills <paramref name="right"/> only if the sound <see cref="IsStereo"/>.</summary>
    internal virtual void Read(int from, Span<short> left, Span<short> right)
    {
        Left.AsSpan(from, left.Length).CopyTo(left);
        Right?.AsSpan(from, right.Length).CopyTo(right);
    }

    internal static float[] Unpack(short[] samples) => Array.ConvertAll(samples, static s => s / FullScale);
}
