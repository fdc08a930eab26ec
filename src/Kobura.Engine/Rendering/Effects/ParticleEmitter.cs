using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Emits particles, such as petals, dust or sparks, in the object's up direction. The object's scale enlarges everything.</summary>
public sealed class ParticleEmitter : Component
{
    private const float WholeFrom = 10f;

    private const float WholeAtMost = 3f;

    private readonly List<Particle> _particles = [];
    private Random _random = new(1);
    private float _due;

    public float Rate { get; set; } = 10f;

    public bool Emits { get; set; } = true;

    public int Most { get; set; } = 300;

    public float Life { get; set; } = 2f;

    public float LifeSpread { get; set; } = 0.3f;

    public float Speed { get; set; } = 1f;

    public float SpeedSpread { get; set; } = 0.3f;

    public float Angle { get; set; } = 25f;

    public Vector3 Area { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>Loss of speed in a second, as a multiple of the speed.</summary>
    public float Drag { get; set; }

    public float Sway { get; set; }

    /// <summary>Fastest turn of a particle in degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>Each particle is a streak as long as its path in this time, such as rain; 0 draws dots.</summary>
    public float Trail { get; set; }

    public float StartSize { get; set; } = 0.1f;

    public float EndSize { get; set; } = 0.1f;

    public float SizeSpread { get; set; } = 0.3f;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White.WithAlpha(0f);

    /// <summary>Null for a soft dot.</summary>
    public Texture? Texture { get; set; }

    /// <summary>Tells whether particles end at a place, as rain does under a roof.</summary>
    public Func<Vector3, bool>? EndsAt { get; set; }

    public bool Glows { get; set; }

    public int Count => _particles.Count;

    internal ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(_particles);

    /// <summary>Low directly before the camera, where a few large particles would hide everything.</summary>
    public static float Opacity(float size, float distance) => Math.Clamp((distance * 2f / MathF.Min(size * WholeFrom, WholeAtMost)) - 1f, 0f, 1f);

    public void Burst(int count)
    {
        for (int i = 0; i < count && _particles.Count < Most; i++)
        {
            var particle = Make();
            if (EndsAt?.Invoke(particle.Position) != true)
            {
                _particles.Add(particle);
            }
        }
    }

    internal (float Size, Color Color) At(in Particle particle)
    {
        float part = particle.Age / particle.Life;
        return (float.Lerp(StartSize, EndSize, part) * particle.Size * Transform.WorldScale.Y, Color.Lerp(StartColor, EndColor, part));
    }

    protected internal override void OnWake() => _random = new Random(Object.Name.Sum(static c => c) + (int)(Transform.Position.LengthSquared() * 10f));

    protected internal override void OnDisable() => _particles.Clear();

    protected internal override void OnFrame(float seconds)
    {
        float keep = MathF.Max(0f, 1f - (Drag * seconds));
        float scale = Transform.WorldScale.Y;
        for (int i = _particles.Count - 1; i >= 0; i--)
        {
            ref var p = ref CollectionsMarshal.AsSpan(_particles)[i];
            p.Age += seconds;
            p.Velocity = (p.Velocity + (Gravity * (scale * seconds))) * keep;
            p.Position += p.Velocity * seconds;
            p.Angle += p.Spin * seconds;
            if (Sway > 0f)
            {
                float phase = (p.Age * 2.5f) + (p.Size * 40f);
                p.Position += new Vector3(MathF.Cos(phase), 0f, MathF.Sin(phase * 0.8f)) * (Sway * scale * seconds * 2.5f);
            }

            // Checked after the move. Otherwise a slow frame would show rain below a roof.
            if (p.Age >= p.Life || EndsAt?.Invoke(p.Position) == true)
            {
                _particles[i] = _particles[^1];
                _particles.RemoveAt(_particles.Count - 1);
            }
        }

        if (!Emits)
        {
            return;
        }

        _due += Rate * seconds;
        Burst((int)_due);
        _due -= (int)_due;
    }

    private Particle Make()
    {
        float tilt = MathF.Acos(1f - (_random.NextSingle() * (1f - MathF.Cos(Angle * MathF.PI / 180f))));
        float turn = _random.NextSingle() * MathF.Tau;
        var way = new Vector3(MathF.Sin(tilt) * MathF.Cos(turn), MathF.Cos(tilt), MathF.Sin(tilt) * MathF.Sin(turn));
        var at = (new Vector3(_random.NextSingle(), _random.NextSingle(), _random.NextSingle()) - new Vector3(0.5f)) * Area;
        return new Particle
        {
            Position = Transform.Point(at),
            Velocity = Transform.Direction(way) * (Speed * Transform.WorldScale.Y * Vary(SpeedSpread)),
            Life = MathF.Max(0.02f, Life * Vary(LifeSpread)),
            Size = Vary(SizeSpread),
            Angle = Spin == 0f ? 0f : _random.NextSingle() * MathF.Tau,
            Spin = ((_random.NextSingle() * 2f) - 1f) * Spin * MathF.PI / 180f,
        };
    }

    private float Vary(float by) => 1f + (((_random.NextSingle() * 2f) - 1f) * by);
}
