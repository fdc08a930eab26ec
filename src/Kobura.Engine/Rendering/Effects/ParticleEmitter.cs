using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Emits particles, such as petals, dust or sparks, in the object's up direction. The object's scale enlarges everything.</summary>
public sealed class ParticleEmitter : Component
{
    private const float FadeDistancePerSize = 10f;

    private const float MostFadeMetres = 3f;

    private readonly List<Particle> _particles = [];
    private Random _random = new(1);
    private float _dueParticles;

    public float ParticlesPerSecond { get; set; } = 10f;

    public bool IsEmitting { get; set; } = true;

    public int MostParticles { get; set; } = 300;

    public float LifeSeconds { get; set; } = 2f;

    public float LifeSpreadShare { get; set; } = 0.3f;

    public float StartSpeed { get; set; } = 1f;

    public float SpeedSpreadShare { get; set; } = 0.3f;

    public float MostTiltDegrees { get; set; } = 25f;

    public Vector3 StartBoxSize { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>Loss of speed in a second, as a multiple of the speed.</summary>
    public float Drag { get; set; }

    public float SwayMetres { get; set; }

    /// <summary>Fastest turn of a particle in degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>Time in which a particle flies the length of its streak, as for rain; 0 for no streaks.</summary>
    public float StreakSeconds { get; set; }

    public float StartSize { get; set; } = 0.1f;

    public float EndSize { get; set; } = 0.1f;

    public float SizeSpreadShare { get; set; } = 0.3f;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White.WithAlpha(0f);

    /// <summary>Null for a soft dot.</summary>
    public Texture? Texture { get; set; }

    public Func<Vector3, bool>? EndsAt { get; set; }

    public bool Glows { get; set; }

    public int Count => _particles.Count;

    internal ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(_particles);

    /// <summary>Low directly before the camera, where a few large particles would hide everything.</summary>
    public static float Opacity(float size, float distance) => Math.Clamp((distance * 2f / MathF.Min(size * FadeDistancePerSize, MostFadeMetres)) - 1f, 0f, 1f);

    public void Burst(int count)
    {
        for (int i = 0; i < count && _particles.Count < MostParticles; i++)
        {
            var particle = Make();
            if (EndsAt?.Invoke(particle.Position) != true)
            {
                _particles.Add(particle);
            }
        }
    }

    internal (float Size, Color Color) LookOf(in Particle particle)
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
            if (SwayMetres > 0f)
            {
                float phase = (p.Age * 2.5f) + (p.Size * 40f);
                p.Position += new Vector3(MathF.Cos(phase), 0f, MathF.Sin(phase * 0.8f)) * (SwayMetres * scale * seconds * 2.5f);
            }

            // Checked after the move. Otherwise a slow frame would show rain below a roof.
            if (p.Age >= p.Life || EndsAt?.Invoke(p.Position) == true)
            {
                _particles[i] = _particles[^1];
                _particles.RemoveAt(_particles.Count - 1);
            }
        }

        if (!IsEmitting)
        {
            return;
        }

        _dueParticles += ParticlesPerSecond * seconds;
        Burst((int)_dueParticles);
        _dueParticles -= (int)_dueParticles;
    }

    private Particle Make()
    {
        float tilt = MathF.Acos(1f - (_random.NextSingle() * (1f - MathF.Cos(MostTiltDegrees * MathF.PI / 180f))));
        float turn = _random.NextSingle() * MathF.Tau;
        var way = new Vector3(MathF.Sin(tilt) * MathF.Cos(turn), MathF.Cos(tilt), MathF.Sin(tilt) * MathF.Sin(turn));
        var at = (new Vector3(_random.NextSingle(), _random.NextSingle(), _random.NextSingle()) - new Vector3(0.5f)) * StartBoxSize;
        return new Particle
        {
            Position = Transform.Point(at),
            Velocity = Transform.Direction(way) * (StartSpeed * Transform.WorldScale.Y * Vary(SpeedSpreadShare)),
            Life = MathF.Max(0.02f, LifeSeconds * Vary(LifeSpreadShare)),
            Size = Vary(SizeSpreadShare),
            Angle = Spin == 0f ? 0f : _random.NextSingle() * MathF.Tau,
            Spin = ((_random.NextSingle() * 2f) - 1f) * Spin * MathF.PI / 180f,
        };
    }

    private float Vary(float by) => 1f + (((_random.NextSingle() * 2f) - 1f) * by);
}
