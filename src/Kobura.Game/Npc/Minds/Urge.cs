using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>
/// Something that a person or animal may want to do, as a routine that mostly consists of <see
/// cref="Acts"/>. Each static instance that is marked with [Listed] belongs to everybody of its nature.
/// </summary>
/// <param name="of">The kinds of people and animals with this urge.</param>
/// <param name="strength">Strength of the urge now, 0 for none. It is calculated once per choice, so it may be random.</param>
/// <param name="follow">The routine of the urge. If it is stopped early, its "finally" blocks clean up.</param>
public sealed class Urge(Nature of, Func<Mind, float> strength, Func<Mind, IEnumerable<Wait>> follow)
{
    public Nature Of { get; } = of;

    public Func<Mind, float> Strength { get; } = strength;

    public Func<Mind, IEnumerable<Wait>> Follow { get; } = follow;

    /// <summary>Whether the urge can interrupt a weaker one. Its strength is then calculated several times a second, so it must be fast.</summary>
    public bool Insists { get; init; }

    /// <summary>Least seconds between two beginnings of the urge.</summary>
    public float Rests { get; init; }
}
