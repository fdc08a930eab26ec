/*
 * Chooses the weather and moves the clouds, snow cover, falling drops and rain sound towards it.
 * Begin takes over a map, Set and Pass change the kind, and StartFalling replaces the effect;
 * OnFrame then eases the values and checks for a roof above the camera. Kind is the chosen
 * weather, while Falling is what the climate makes of it, and the visible state follows Falling.
 * SchoolClock calls Pass as time goes by, and OnFrame calls its Show when the sky or the snow has
 * changed enough.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

public sealed class Weather : Manager<Weather>
{
    private const float HoursPerWeather = 3f;

    private const float CloudsPerSecond = 0.15f;

    private const float SnowPerSecond = 1f / 60f;

    // Each change of the light makes the renderer draw all shadows again.
    private const float LightStepShare = 0.04f;

    /// <summary>
    /// One check casts up to five rays, so it does not run in each frame.
    /// </summary>
    private const float ShelterCheckSeconds = 0.25f;

    private const float HighestRoofMetres = 60f;

    private const float FurthestWallMetres = 12f;

    // A drop close to the camera would look like a beam.
    private const float DryMetres = 1.8f;
    private static readonly Vector3[] Sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    /// <summary>
    /// Each WeatherKind needs an entry, because the lookups do not check for a missing key. An
    /// empty effect name means that nothing falls.
    /// </summary>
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
    private float _hoursToChange = HoursPerWeather;
    private float _secondsToCheck;
    private float _shownCover;
    private Vector3 _cameraPosition;

    public WeatherKind Kind { get; private set; }

    public bool IsAutomatic { get; set; } = true;

    /// <summary>From 0 for a clear sky to 1 for a dark sky.</summary>
    public float Clouds { get; private set; }

    /// <summary>Part of the ground under snow, from 0 to 1.</summary>
    public float SnowCover { get; private set; }

    public bool IsCameraSheltered { get; private set; }

    public bool IsCameraIndoors { get; private set; }

    public bool IsRaining => _map is { IsLive: true } && Falling is WeatherKind.Rain or WeatherKind.HeavyRain && IsFalling;

    /// <summary>
    /// Drops wait for the clouds: rain starts at 0.7 * 0.7 = 0.49, a little over three seconds
    /// after a clear sky. For clear weather this is true at once, so the empty effect and zero
    /// loudness keep it dry and silent.
    /// </summary>
    private bool IsFalling => Clouds >= Kinds[Falling].Clouds * 0.7f;

    /// <summary>
    /// Kind stays untouched, so rain that falls as snow here is rain again on a map without snow.
    /// </summary>
    private WeatherKind Falling => Kind != WeatherKind.Clear && Climate.HasSnow ? WeatherKind.Snow : Kind;

    private Climate Climate => World.First<ClimateZone>()?.Climate ?? Climate.Mild;

    public string Icon => Falling switch
    {
        WeatherKind.Clear => SchoolClock.Instance.IsNight ? "moon" : "sun",
        WeatherKind.Snow => "snow",
        _ => "rain",
    };

    public bool RainsOn(Vector3 feet) => IsRaining && !_roofs.IsCovered(feet + Vector3.UnitY);

    /// <summary>
    /// Restarts the countdown even for the same kind. The clouds are left to OnFrame, so the new
    /// effect exists at once but emits only when the sky is dark enough.
    /// </summary>
    public void Set(WeatherKind kind)
    {
        Kind = kind;
        _hoursToChange = HoursPerWeather;
        StartFalling();
    }

    /// <summary>
    /// The climate's rain share relative to the mild one is the chance to keep the weather. In the
    /// mild climate the ratio is 1, which the random number never reaches, so the weather stays; at
    /// half that share it clears about every second time. Kind must be settled first, as Falling
    /// depends on it. Clouds and snow then jump to their final values, and the cover of -1 makes
    /// the next frame show them.
    /// </summary>
    internal void Begin(Scene map)
    {
        // The weather of the previous map goes on, but rain mostly ends in a dry country.
        Kind = IsAutomatic && World.Random.NextSingle() > Climate.RainShare / Climate.Mild.RainShare ? WeatherKind.Clear : Kind;
        (_map, _shownCover, Clouds, SnowCover) = (map, -1f, Kinds[Falling].Clouds, Falling == WeatherKind.Snow ? 1f : 0f);
        StartRoutine(LoadSound());
        StartFalling();
    }

    internal void Pass(float hours)
    {
        // The countdown stands still while the player has chosen the weather. One call changes the
        // weather at most once, however many hours pass.
        if (IsAutomatic && (_hoursToChange -= hours) <= 0f)
        {
            // With a rain share of 0.4, 60% of the draws are clear, 20% rain and 20% heavy rain.
            Set(World.Random.NextSingle() >= Climate.RainShare ? WeatherKind.Clear : World.Random.Next(2) == 0 ? WeatherKind.Rain : WeatherKind.HeavyRain);
            // After a long skip the new sky is there at once; in normal play it drifts in.
            Clouds = hours >= HoursPerWeather ? Kinds[Falling].Clouds : Clouds;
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
            // Forgetting the voice lets LoadSound start a new one for the next map.
            _sound?.Stop();
            (_sound, _drops) = (null, null);
            return;
        }

        float clouds = Kinds[Falling].Clouds;
        float step = CloudsPerSecond * seconds;
        // The clamp keeps the last step from overshooting. From clear to heavy rain takes nearly 7
        // seconds.
        Clouds += Math.Clamp(clouds - Clouds, -step, step);
        // Full cover takes a minute of falling snow, and melting takes as long.
        SnowCover = Math.Clamp(SnowCover + (Falling == WeatherKind.Snow && IsFalling ? SnowPerSecond : -SnowPerSecond) * seconds, 0f, 1f);
        float look = Clouds + SnowCover;
        // The second case shows the settled state once more, as the last change can be smaller
        // than a light step: 0.68 to 0.7, for example.
        if (MathF.Abs(look - _shownCover) >= LightStepShare || (Clouds == clouds && SnowCover is 0f or 1f && _shownCover != look))
        {
            _shownCover = look;
            SchoolClock.Instance.Show();
        }

        _secondsToCheck -= seconds;
        // Without a camera the timer stays below zero, so the check runs as soon as there is one.
        if (_secondsToCheck <= 0f && World.First<Camera>() is { } camera)
        {
            _secondsToCheck = ShelterCheckSeconds;
            IsCameraSheltered = World.Get<PhysicsWorld>().Raycast(camera.Transform.Position, Vector3.UnitY, HighestRoofMetres);
            // A roof with fewer than two walls nearby, such as a porch, is shelter but not
            // indoors.
            IsCameraIndoors = IsCameraSheltered && Sides.Count(side => World.Get<PhysicsWorld>().Raycast(camera.Transform.Position, side, FurthestWallMetres)) >= 2;
        }

        Fall();
    }

    private void Fall()
    {
        if (_drops is not null && World.First<Camera>() is { } camera)
        {
            // The EndsAt test set in StartFalling reads this field, so it must follow the camera
            // for the dry zone to move along.
            _cameraPosition = camera.Transform.Position;

            // Dropping the height of the view direction keeps the effect 4 m ahead when the camera
            // looks up or down.
            _fall!.Transform.Position = camera.Transform.Position + (Vector3.Normalize(camera.Transform.Forward with { Y = 0f }) * 4f);
            _drops.IsEmitting = IsFalling;
        }

        if (_sound is not null)
        {
            float wanted = Kinds[Falling].Loudness * (IsCameraSheltered ? 0.35f : 1f) * (IsFalling ? 1f : 0f);
            // Closes 20% of the gap in a frame of 0.1 seconds; the limit of 1 prevents
            // overshooting after a long frame.
            float part = MathF.Min(1f, World.Time.Delta * 2f);
            _sound.Volume += (wanted - _sound.Volume) * part;
            _sound.Muffled += ((IsCameraSheltered ? 0.45f : 0f) - _sound.Muffled) * part;
        }
    }

    private void StartFalling()
    {
        foreach (var old in World.FindAllTagged(AllStaticMemberVariable.Tag.RAIN))
        {
            old.Destroy();
        }

        // Clear weather creates no effect, so without this Fall would go on using the destroyed
        // one.
        _drops = null;
        if (_map is { IsLive: true } && Kinds[Falling].Effect is { Length: > 0 } effect
            && ResourceContainer.Instance.Make("AISplatterItem", effect) is { } fall)
        {
            _fall = fall;
            fall.Tag = AllStaticMemberVariable.Tag.RAIN;
            _drops = fall.GetBelow<ParticleEmitter>();
            _drops?.EndsAt = at => ((at - _cameraPosition) with { Y = 0f }).LengthSquared() < DryMetres * DryMetres || _roofs.IsCovered(at);
        }
    }

    private IEnumerable<Wait> LoadSound()
    {
        var sound = AudioManagerArchive.Instance.Sounds.Long("ambience_rain");
        yield return Wait.For(sound);
        // Begin starts this routine for each map, and a voice that still plays is kept. It starts
        // silent, and Fall raises the volume.
        _sound ??= World.Get<Speaker>().Play(sound.Result, 0f, loops: true, group: SoundGroup.Ambience);
    }
}
