using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

/// <summary>The weather of a map. It changes by itself unless the player chooses it.</summary>
public sealed class Weather : Manager<Weather>
{
    private const float HoursBetween = 3f;

    private const float CloudsPerSecond = 0.15f;

    private const float SnowPerSecond = 1f / 60f;

    // Each change of the light makes the renderer draw all shadows again.
    private const float LightStep = 0.04f;

    private const float LookEvery = 0.25f;

    private const float Highest = 60f;

    private const float Widest = 12f;

    // A drop right before the lens would look like a beam.
    private const float Dry = 1.8f;
    private static readonly Vector3[] Sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    private static readonly Dictionary<WeatherKind, (string Effect, float Clouds, float Loudness)> Kinds = new()
    {
        [WeatherKind.Clear] = ("", 0f, 0f),
        [WeatherKind.Rain] = ("getRainHeavySplatter", 0.7f, 0.6f),
        [WeatherKind.HeavyRain] = ("getRainVeryHeavySplatter", 1f, 1f),
        [WeatherKind.Snow] = ("getSnowSplatterStrong", 0.55f, 0f),
    };

    private Roofs _roofs = null!;
    private Scene? _map;
    private SceneObject? _fall;
    private ParticleEmitter? _drops;
    private Voice? _sound;
    private float _untilChange = HoursBetween;
    private float _untilLook;
    private float _shown;
    private Vector3 _eye;

    public WeatherKind Kind { get; private set; }

    public bool Changes { get; set; } = true;

    /// <summary>From 0 for a clear sky to 1 for a dark sky.</summary>
    public float Clouds { get; private set; }

    /// <summary>Part of the ground under snow, from 0 to 1.</summary>
    public float SnowCover { get; private set; }

    public bool IsSheltered { get; private set; }

    public bool IsIndoors { get; private set; }

    public bool Rains => _map is { IsLive: true } && Falling is WeatherKind.Rain or WeatherKind.HeavyRain && IsFalling;

    private bool IsFalling => Clouds >= Kinds[Falling].Clouds * 0.7f;

    private WeatherKind Falling => Kind != WeatherKind.Clear && Climate.IsCold ? WeatherKind.Snow : Kind;

    private Climate Climate => World.First<ClimateZone>()?.Climate ?? Climate.Mild;

    public string Icon => Falling switch
    {
        WeatherKind.Clear => SchoolClock.Instance.IsNight ? "moon" : "sun",
        WeatherKind.Snow => "snow",
        _ => "rain",
    };

    public bool RainsOn(Vector3 feet) => Rains && !_roofs.Cover(feet + Vector3.UnitY);

    public void Set(WeatherKind kind)
    {
        Kind = kind;
        _untilChange = HoursBetween;
        StartFalling();
    }

    internal void Begin(Scene map)
    {
        // A player who arrives in a dry country from the rain mostly finds fair weather.
        Kind = Changes && World.Random.NextSingle() > Climate.Wetness / Climate.Mild.Wetness ? WeatherKind.Clear : Kind;
        (_map, _shown, Clouds, SnowCover) = (map, -1f, Kinds[Falling].Clouds, Falling == WeatherKind.Snow ? 1f : 0f);
        StartRoutine(LoadSound());
        StartFalling();
    }

    /// <summary>After many hours at once, the new clouds are there immediately.</summary>
    internal void Pass(float hours)
    {
        if (Changes && (_untilChange -= hours) <= 0f)
        {
            Set(World.Random.NextSingle() >= Climate.Wetness ? WeatherKind.Clear : World.Random.Next(2) == 0 ? WeatherKind.Rain : WeatherKind.HeavyRain);
            Clouds = hours >= HoursBetween ? Kinds[Falling].Clouds : Clouds;
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        _roofs = new Roofs(World);
    }

    protected override void OnFrame(float seconds)
    {
        if (_map is not { IsLive: true })
        {
            _sound?.Stop();
            (_sound, _drops) = (null, null);
            return;
        }

        float clouds = Kinds[Falling].Clouds;
        float step = CloudsPerSecond * seconds;
        Clouds += Math.Clamp(clouds - Clouds, -step, step);
        SnowCover = Math.Clamp(SnowCover + (Falling == WeatherKind.Snow && IsFalling ? SnowPerSecond : -SnowPerSecond) * seconds, 0f, 1f);
        float look = Clouds + SnowCover;
        if (MathF.Abs(look - _shown) >= LightStep || (Clouds == clouds && SnowCover is 0f or 1f && _shown != look))
        {
            _shown = look;
            SchoolClock.Instance.Show();
        }

        _untilLook -= seconds;
        if (_untilLook <= 0f && World.First<Camera>() is { } camera)
        {
            _untilLook = LookEvery;
            IsSheltered = World.Get<PhysicsWorld>().Raycast(camera.Transform.Position, Vector3.UnitY, Highest);
            IsIndoors = IsSheltered && Sides.Count(side => World.Get<PhysicsWorld>().Raycast(camera.Transform.Position, side, Widest)) >= 2;
        }

        Fall();
    }

    private void Fall()
    {
        if (_drops is not null && World.First<Camera>() is { } camera)
        {
            _eye = camera.Transform.Position;

            // Drops fall in front of the camera, where they are seen.
            _fall!.Transform.Position = camera.Transform.Position + (Vector3.Normalize(camera.Transform.Forward with { Y = 0f }) * 4f);
            _drops.Emits = IsFalling;
        }

        if (_sound is not null)
        {
            float wanted = Kinds[Falling].Loudness * (IsSheltered ? 0.35f : 1f) * (IsFalling ? 1f : 0f);
            float part = MathF.Min(1f, World.Time.Delta * 2f);
            _sound.Volume += (wanted - _sound.Volume) * part;
            _sound.Muffled += ((IsSheltered ? 0.45f : 0f) - _sound.Muffled) * part;
        }
    }

    private void StartFalling()
    {
        foreach (var old in World.FindAllTagged(AllStaticMemberVariable.Tag.RAIN))
        {
            old.Destroy();
        }

        _drops = null;
        if (_map is { IsLive: true } && Kinds[Falling].Effect is { Length: > 0 } effect
            && ResourceContainer.Instance.Make("AISplatterItem", effect) is { } fall)
        {
            _fall = fall;
            fall.Tag = AllStaticMemberVariable.Tag.RAIN;
            _drops = fall.GetBelow<ParticleEmitter>();
            _drops?.EndsAt = at => ((at - _eye) with { Y = 0f }).LengthSquared() < Dry * Dry || _roofs.Cover(at);
        }
    }

    private IEnumerable<Wait> LoadSound()
    {
        var sound = AudioManagerArchive.Instance.Sounds.Long("ambience_rain");
        yield return Wait.For(sound);
        _sound ??= World.Get<Speaker>().Play(sound.Result, 0f, loops: true, group: SoundGroup.Beds);
    }
}
