using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A particle effect. If <see cref="PerSecond"/> is 0, it only bursts once, and its object is removed afterwards.</summary>
internal sealed record Spray(Color From, Color To)
{
    public int BurstCount { get; init; }

    public float PerSecond { get; init; }

    public float LifeSeconds { get; init; } = 0.9f;

    /// <summary>Metres per second at the start. Below 0, the particles fly down instead of up.</summary>
    public float Speed { get; init; } = 2f;

    /// <summary>Largest angle between a particle's first direction and the middle of the spray.</summary>
    public float SpreadDegrees { get; init; } = 60f;

    /// <summary>Upward acceleration in metres per second squared.</summary>
    public float Lift { get; init; } = -3f;

    /// <summary>Size of a new particle in metres.</summary>
    public float Size { get; init; } = 0.12f;

    public float EndSize { get; init; } = 0.04f;

    public Texture? Sign { get; init; }

    public Vector3 StartBox { get; init; }

    /// <summary>Each particle is drawn as a streak as long as its path in this time; 0 for no streaks.</summary>
    public float StreakSeconds { get; init; }

    public bool Glows { get; init; }

    public float StartHeight { get; init; }

    public void Build(SceneObject it)
    {
        var holder = StartHeight > 0f ? it.AddChild("Spray", new Vector3(0f, StartHeight, 0f)) : it;
        holder.Add<ParticleEmitter>(p =>
        {
            (p.ParticlesPerSecond, p.LifeSeconds, p.StartSpeed, p.MostTiltDegrees, p.StartBoxSize) = (PerSecond, LifeSeconds, Speed, SpreadDegrees, StartBox);
            (p.StartSize, p.EndSize, p.StartColor, p.EndColor) = (Size, EndSize, From, To);
            (p.Gravity, p.Texture, p.StreakSeconds, p.Glows) = (new Vector3(0f, Lift, 0f), Sign, StreakSeconds, Glows);
            p.MostParticles = Math.Max(300, (int)(PerSecond * LifeSeconds * 1.4f));
        });
        if (BurstCount > 0)
        {
            holder.Add<FirstBurst>(b => b.Count = BurstCount);
        }
    }
}
