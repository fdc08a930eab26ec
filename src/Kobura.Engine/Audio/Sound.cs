namespace Kobura.Engine;

/// <summary>A sound in memory, in numbers of 16 bits: a song of a minute takes 8 MB for two ears.</summary>
/// <param name="name">The recipe's name.</param>
/// <param name="left">What both ears hear, or the left one.</param>
/// <param name="right">What the right ear hears, if it is something else; as long as the left one's.</param>
public sealed class Sound(string name, short[] left, short[]? right = null)
{
    /// <summary>Numbers a second, for all sounds.</summary>
    public const int Rate = 32000;

    /// <summary>The number that stands for 1, the loudest.</summary>
    internal const float Full = 32767f;

    public string Name { get; } = name;

    public short[] Left { get; } = left;

    public short[]? Right { get; } = right;

    /// <summary>How much the pitch differs from one playing to the next: 0.05 is a twentieth higher or lower at most.</summary>
    public float Varies { get; init; }

    public float Seconds => (float)Left.Length / Rate;

    /// <summary>The highest wave between two moments, 0 to 1.</summary>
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

        return peak / Full;
    }

    internal static short[] Pack(float[] samples) => Array.ConvertAll(samples, static s => (short)MathF.Round(Math.Clamp(s, -1f, 1f) * Full));

    internal static float[] Unpack(short[] samples) => Array.ConvertAll(samples, static s => s / Full);
}
