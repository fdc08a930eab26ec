using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>The effect of one shot of a tool. Each beam has its own light and its own target.</summary>
/// <param name="Least">Points of life that a beam takes at least.</param>
/// <param name="Most">Upper limit of these points, exclusive.</param>
public sealed record Barrel(int Least, int Most)
{
    /// <summary>Degrees by which the outer ones of several beams point beside the middle.</summary>
    private const float Spread = 1.1f;

    public int Beams { get; init; } = 1;

    /// <summary>How hard it jumps at each shot, from 0 to 1.</summary>
    public float Recoil { get; init; } = 0.1f;

    /// <summary>How much it sways in the hands, from 0 to 1.</summary>
    public float Weight { get; init; }

    /// <summary>How fast arms come back after the shot.</summary>
    public float Speed { get; init; } = 5f;

    /// <summary>Metres from the grip to the mouth.</summary>
    public float Length { get; init; } = 0.48f;

    /// <summary>Each further beam of a shot that meets something is a point stronger than the one before.</summary>
    public bool Grows { get; init; }

    /// <summary>Where a beam points, as seen along the barrel.</summary>
    public Quaternion Aside(int beam)
    {
        var (sin, cos) = MathF.SinCos(beam * MathF.Tau / Math.Max(1, Beams - 1));
        return beam == 0 ? Quaternion.Identity : Angles.ToRotation(sin * Spread, cos * Spread, 0f);
    }

    /// <summary>What a beam takes, the first to meet something being 1.</summary>
    /// <param name="times">Factor of the beam's own strength; the strength of special paint doesn't change.</param>
    public int Roll(Random random, int beam, PaintKind? paint, int times = 1) => random.Next(Least * times, Most * times) + (Grows ? beam : 0) + Extra(random, paint);

    private static int Extra(Random random, PaintKind? paint) => paint switch
    {
        PaintKind.Power => random.Next(12, 17),
        PaintKind.Fire => random.Next(17, 35),
        PaintKind.Shock => random.Next(20, 55),
        _ => 0,
    };
}
