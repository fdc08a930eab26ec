/*
 * Holds views of finished float samples and packs them into the 16-bit samples of a Sound; being a
 * ref struct, it can't be kept on the heap.
 */
namespace Kobura.Engine;

/// <param name="right">Samples for the right ear; empty if they are the same.</param>
public readonly ref struct SoundWaves(string name, ReadOnlySpan<float> left, ReadOnlySpan<float> right, float varies)
{
    public ReadOnlySpan<float> Left { get; } = left;

    public ReadOnlySpan<float> Right { get; } = right;

    public Sound ToSound() => new(name, Pack(Left), Right.IsEmpty ? null : Pack(Right)) { PitchVariation = varies };

    internal static void Pack(ReadOnlySpan<float> samples, Span<short> packed)
    {
        // The length of packed decides how many are converted, so samples must hold at least as
        // many.
        for (int i = 0; i < packed.Length; i++)
        {
            packed[i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * Sound.FullScale);
        }
    }

    private static short[] Pack(ReadOnlySpan<float> samples)
    {
        short[] packed = new short[samples.Length];
        Pack(samples, packed);
        return packed;
    }
}
