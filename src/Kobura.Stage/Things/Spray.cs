using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>An effect of flying specks. It sprays as long as its object lives, or once if it has a burst and no rate.</summary>
internal sealed record Spray(Color From, Color To)
{
    /// <summary>Specks that fly at once when the effect starts.</summary>
    public int Burst { get; init; }

    /// <summary>Specks per second.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds that a speck lives.</summary>
    public float Life { get; init; } = 0.9f;

    /// <summary>Metres per second.</summary>
    public float Speed { get; init; } = 2f;

    /// <summary>Most degrees from straight up at which specks fly.</summary>
    public float Angle { get; init; } = 60f;

    /// <summary>Acceleration of specks in metres per second squared, upwards.</summary>
    public float Lift { get; init; } = -3f;

    /// <summary>Size of a new speck in metres.</summary>
    public float Size { get; init; } = 0.12f;

    public float EndSize { get; init; } = 0.04f;

    public Texture? Sign { get; init; }

    public Vector3 Area { get; init; }

    /// <summary>Seconds of a speck's way that show as a streak; 0 for round specks.</summary>
    public float Trail { get; init; }

    /// <summary>Whether specks glow, also by night.</summary>
    public bool Glows { get; init; }

    /// <summary>Metres above the object at which specks begin.</summary>
    public float Height { get; init; }

    public void Build(SceneObject it)
    {
        var holder = Height > 0f ? it.AddChild("Spray", new Vector3(0f, Height, 0f)) : it;
        holder.Add<ParticleEmitter>(p =>
        {
            (p.Rate, p.Life, p.Speed, p.Angle, p.Area) = (Rate, Life, Speed, Angle, Area);
            (p.StartSize, p.EndSize, p.StartColor, p.EndColor) = (Size, EndSize, From, To);
            (p.Gravity, p.Texture, p.Trail, p.Glows) = (new Vector3(0f, Lift, 0f), Sign, Trail, Glows);
            p.Most = Math.Max(300, (int)(Rate * Life * 1.4f));
        });
        if (Burst > 0)
        {
            holder.Add<FirstBurst>(b => b.Count = Burst);
        }
    }
}
