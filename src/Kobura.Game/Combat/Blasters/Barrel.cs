using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>The effect of one shot of a tool.</summary>
/// <param name="DamageLimit">Exclusive. Special paint and growing beams add to the damage.</param>
public sealed record Barrel(int LeastDamage, int DamageLimit)
{
    private const float SpreadDegrees = 1.1f;

    public int Beams { get; init; } = 1;

    /// <summary>Strength of the recoil, from 0 to 1.</summary>
    public float Recoil { get; init; } = 0.1f;

    /// <summary>Strength of the sway in the hands, from 0 to 1.</summary>
    public float Weight { get; init; }

    public float RecoilSpeedFactor { get; init; } = 5f;

    public float MuzzleMetres { get; init; } = 0.48f;

    public bool HasGrowingBeams { get; init; }

    public Quaternion BeamRotation(int beam)
    {
        var (sin, cos) = MathF.SinCos(beam * MathF.Tau / Math.Max(1, Beams - 1));
        return beam == 0 ? Quaternion.Identity : Angles.ToRotation(sin * SpreadDegrees, cos * SpreadDegrees, 0f);
    }

    /// <param name="beam">Number among the beams that hit something, from 1.</param>
    public int DrawDamage(Random random, int beam, PaintKind? paint, int times = 1) => random.Next(LeastDamage * times, DamageLimit * times) + (HasGrowingBeams ? beam : 0) + DrawPaintDamage(random, paint);

    private static int DrawPaintDamage(Random random, PaintKind? paint) => paint switch
    {
        PaintKind.Power => random.Next(12, 17),
        PaintKind.Fire => random.Next(17, 35),
        PaintKind.Shock => random.Next(20, 55),
        _ => 0,
    };
}
