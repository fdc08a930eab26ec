using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>The effect of one shot of a tool. Each beam has its own light and its own target.</summary>
/// <param name="Least">Points of life that a beam takes at least.</param>
/// <param name="Most">Upper limit of these points, exclusive.</param>
public sealed record Barrel(int Least, int Most)
{
    /// <summary>Degrees between the middle and the outer beams of a shot.</summary>
    private const float Spread = 1.1f;

    public int Beams { get; init; } = 1;

    /// <summary>Strength of the recoil, from 0 to 1.</summary>
    public float Recoil { get; init; } = 0.1f;

    /// <summary>Strength of the sway in the hands, from 0 to 1.</summary>
    public float Weight { get; init; }

    /// <summary>Factor for the speed at which the arms move after a shot; 1 is natural.</summary>
    public float Speed { get; init; } = 5f;

    /// <summary>Metres between the grip and the muzzle.</summary>
    public float Length { get; init; } = 0.48f;

    /// <summary>Whether each further beam that hits something is a point stronger than the one before.</summary>
    public bool Grows { get; init; }

    /// <summary>Direction of a beam relative to the barrel.</summary>
    public Quaternion Aside(int beam)
    {
        var (sin, cos) = MathF.SinCos(beam * MathF.Tau / Math.Max(1, Beams - 1));
        return beam == 0 ? Quaternion.Identity : Angles.ToRotation(sin * Spread, cos * Spread, 0f);
    }

    /// <summary>Points of life that a beam takes. The first beam that hits something has number 1.</summary>
    /// <param name="times">Factor for the beam's own strength; the strength of special paint stays the same.</param>
    public int Roll(Random random, int beam, PaintKind? paint, int times = 1) => random.Next(Least * times, Most * times) + (Grows ? beam : 0) + Extra(random, paint);

    private static int Extra(Random random, PaintKind? paint) => paint switch
    {
        PaintKind.Power => random.Next(12, 17),
        PaintKind.Fire => random.Next(17, 35),
        PaintKind.Shock => random.Next(20, 55),
        _ => 0,
    };
}
