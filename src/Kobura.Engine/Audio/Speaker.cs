using System.Numerics;

namespace Kobura.Engine;

/// <summary>All sounds of a world. They advance with each frame, even without a sound device.</summary>
public sealed class Speaker : WorldSystem
{
    private const int MostVoices = 48;

    private const float LeastSecondsBetweenRepeats = 0.03f;
    private readonly List<Voice> _voices = [];

    private const int MostEqualSoundsAtOnce = 3;

    private const float AtOnceSeconds = 0.1f;

    // 1 is a single sound at full volume. Music doesn't count.
    private const float MostTotalPower = 4f;

    // A random source of its own, so that sounds don't change the course of the game.
    private readonly Random _random = new(1);
    private readonly Dictionary<string, float> _volumes = [];
    private readonly Dictionary<string, float>.AlternateLookup<ReadOnlySpan<char>> _volumeLookup;

    public Speaker() => _volumeLookup = _volumes.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>Lock <see cref="VoicesLock"/> to read them from another thread.</summary>
    internal IReadOnlyList<Voice> Voices => _voices;

    internal object VoicesLock { get; } = new();

    internal Echoes Echoes { get; } = new(seconds: 1.1f);

    public int Playing => _voices.Count(static v => !v.IsDone);

    /// <summary>Strength of the echo from the walls around the player, 0 to 1. It is 0 under the open sky.</summary>
    public float Echo { get; set; }

    /// <summary>Whether the sounds go to a sound device.</summary>
    public bool IsHeard { get; internal set; }

    /// <summary>Volume of everything, 0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Called early, so that the first sound of the game doesn't delay a frame.</summary>
    public static void Rehearse()
    {
        using var world = new World();
        world.Create("Ears").Add<Camera>();
        var sound = new Sound("rehearsal", new short[Sound.SampleRate / 10]);
        world.Create("Source").Add<SoundSource>(s => s.Sound = sound);
        world.Get<Speaker>().PlayAt(Vector3.One, sound);
        world.Get<Speaker>().Play(sound);
        world.Step(0.05f);
    }

    /// <summary>Sets the volume of a group such as "music", 0 to 1. Groups within that one, such as "music/songs", become quieter too.</summary>
    public void SetVolume(string group, float volume) => _volumes[group] = Math.Clamp(volume, 0f, 1f);

    public float GetVolume(string group) => _volumes.GetValueOrDefault(group, 1f);

    public float Loudest(string group)
    {
        float loudest = 0f;
        foreach (var voice in _voices)
        {
            loudest = voice.IsDone || voice.Group != group ? loudest : MathF.Max(loudest, voice.Left + voice.Right);
        }

        return loudest;
    }

    /// <summary>Plays a sound that is equally loud everywhere. Null plays nothing, so callers needn't check for missing sounds.</summary>
    public Voice? Play(Sound? sound, float volume = 1f, float pitch = 1f, bool loops = false, string group = "effects") =>
        Start(sound, volume, pitch, loops, group, null);

    /// <summary>Starts a sound in step with a playing one, silent at first. Both sounds must be equally long.</summary>
    public Voice? Join(Sound? sound, Voice song)
    {
        lock (VoicesLock)
        {
            var voice = Start(sound, 0f, song.Pitch, loops: true, song.Group, null);
            voice?.Head = song.Head;
            return voice;
        }
    }

    public Voice? PlayAt(Vector3 place, Sound? sound, float volume = 1f, float pitch = 1f, float range = 20f, string group = "effects") =>
        Start(sound, volume, pitch, false, group, place, range);

    protected internal override void OnAdded() => World.SceneEntered += DropUnmadeSounds;

    protected internal override void OnLateFrame(float seconds)
    {
        lock (VoicesLock)
        {
            foreach (var voice in _voices)
            {
                voice.Advance(World.Time.RealDelta);
            }

            UpdateLoudness();
            _voices.RemoveAll(static v => v.IsGone);
        }
    }

    /// <summary>The caller must hold <see cref="VoicesLock"/>.</summary>
    internal void UpdateLoudness()
    {
        var ears = Ears();
        float power = 0f;
        foreach (var voice in _voices)
        {
            voice.UpdateLoudness(ears, VolumeWithin(voice.Group));
            power += !voice.IsDone && !IsMusic(voice) ? ((voice.Left * voice.Left) + (voice.Right * voice.Right)) / 2f : 0f;
        }

        foreach (var voice in _voices)
        {
            if (power > MostTotalPower && !IsMusic(voice))
            {
                voice.Soften(MathF.Sqrt(MostTotalPower / power));
            }
        }
    }

    private static bool IsMusic(Voice voice) => voice is { Place: null, Loops: true };

    private void DropUnmadeSounds(Scene entered)
    {
        lock (VoicesLock)
        {
            _voices.FindAll(v => !v.Sound.IsMade && v.OnlyScene is { } scene && scene != entered).ForEach(static v => v.Stop());
        }
    }

    private float VolumeWithin(ReadOnlySpan<char> group)
    {
        float volume = Volume;
        for (int end = group.Length; end > 0; end = group[..end].LastIndexOf('/'))
        {
            volume *= _volumeLookup.TryGetValue(group[..end], out float own) ? own : 1f;
        }

        return volume;
    }

    private Transform? Ears()
    {
        Camera? best = null;
        foreach (var c in World.Live<Camera>())
        {
            var camera = (Camera)c;
            if (camera.Target is null && (best is null || camera.Order > best.Order))
            {
                best = camera;
            }
        }

        return best?.Transform;
    }

    private Voice? Start(Sound? sound, float volume, float pitch, bool loops, string group, Vector3? place, float range = 20f)
    {
        if (sound is null)
        {
            return null;
        }

        lock (VoicesLock)
        {
            var awaits = loops || sound.IsMade ? null : World.ActiveScene;
            if (!loops && place is null && _voices.Find(v => v.Sound == sound && v is { Place: null, Loops: false, IsDone: false, Time: < LeastSecondsBetweenRepeats }) is { } twin)
            {
                twin.OnlyScene = awaits;
                twin.Volume = MathF.Max(twin.Volume, volume);
                return twin;
            }

            var voice = new Voice(sound, loops, group)
            {
                Volume = volume, Pitch = pitch, Place = place, Range = range, Difference = (_random.NextSingle() * 2f) - 1f, OnlyScene = awaits,
            };
            voice.UpdateLoudness(Ears(), VolumeWithin(voice.Group));
            if (place is not null && !loops && (voice.Left + voice.Right == 0f || IsCrowd(sound)))
            {
                voice.Stop();
                return voice;
            }

            if (Playing >= MostVoices)
            {
                _voices.Where(static v => v is { Loops: false, IsDone: false }).MinBy(static v => v.Left + v.Right)?.Stop();
            }

            _voices.Add(voice);
            UpdateLoudness();
            return voice;
        }
    }

    private bool IsCrowd(Sound sound)
    {
        int equal = 0;
        foreach (var voice in _voices)
        {
            equal += voice.Sound == sound && voice.Place is not null && !voice.IsDone && voice.Time < AtOnceSeconds ? 1 : 0;
        }

        return equal >= MostEqualSoundsAtOnce;
    }
}
