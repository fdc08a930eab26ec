namespace Kobura.Engine;

/// <summary>Lets a band of pitches pass, with the middle of the band at its full loudness. The band may move at any time.</summary>
internal struct BandFilter
{
    private float _first, _second;

    /// <param name="pitch">Middle of the band in hertz.</param>
    /// <param name="width">Width of the band as a part of the pitch. At 0.1, noise sounds like a whistle.</param>
    public void Pass(Span<float> samples, float pitch, float width)
    {
        float g = MathF.Tan(MathF.PI * MathF.Min(pitch / Sound.SampleRate, 0.45f));
        float a = 1f / (1f + (g * (g + width)));
        for (int i = 0; i < samples.Length; i++)
        {
            float rest = samples[i] - _second;
            float band = (a * _first) + (g * a * rest);
            float low = _second + (g * band);
            _first = (2f * band) - _first;
            _second = (2f * low) - _second;
            samples[i] = band * width;
        }
    }
}
