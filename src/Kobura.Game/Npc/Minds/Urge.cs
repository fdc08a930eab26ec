using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>
/// Something that a creature may want to do, told in steps, most of which <see cref="Acts"/> has ready. Mark a static one with
/// [Listed], and everybody of that nature has it.
/// </summary>
/// <param name="of">Whose urge it is.</param>
/// <param name="strength">How much somebody wants it now, 0 for not at all. It may throw dice: it is asked once for each choice.</param>
/// <param name="follow">What they do then. Stopped early, it ends with its "finally" blocks.</param>
public sealed class Urge(Nature of, Func<Mind, float> strength, Func<Mind, IEnumerable<Wait>> follow)
{
    public Nature Of { get; } = of;

    public Func<Mind, float> Strength { get; } = strength;

    public Func<Mind, IEnumerable<Wait>> Follow { get; } = follow;

    /// <summary>It doesn't wait until something weaker has ended. It is asked several times a second, so it should be quick.</summary>
    public bool Insists { get; init; }

    /// <summary>Seconds for which it doesn't come again.</summary>
    public float Rests { get; init; }
}
