using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>Something that a person or animal may want to do. An urge that is marked with [Listed] belongs to everybody of its nature.</summary>
/// <param name="strength">Strength of the urge now, 0 for none. It may be random.</param>
/// <param name="follow">The routine may be stopped early, so it must clean up in "finally" blocks.</param>
public sealed class Urge(Nature of, Func<Mind, float> strength, Func<Mind, IEnumerable<Wait>> follow)
{
    public Nature Of { get; } = of;

    public Func<Mind, float> Strength { get; } = strength;

    public Func<Mind, IEnumerable<Wait>> Follow { get; } = follow;

    /// <summary>The strength of such an urge is calculated several times a second, so the calculation must be fast.</summary>
    public bool CanInterrupt { get; init; }

    public float LeastRepeatSeconds { get; init; }
}
