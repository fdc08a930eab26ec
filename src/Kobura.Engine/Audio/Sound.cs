namespace Kobura.Engine;

/// <summary>A sound in memory: one channel, numbers from -1 to 1.</summary>
public sealed class Sound(string name, float[] samples)
{
    /// <summary>Numbers a second, for all sounds.</summary>
    public const int Rate = 32000;

    public string Name { get; } = name;

    public float[] Samples { get; } = samples;

    public float Seconds => (float)Samples.Length / Rate;
}
