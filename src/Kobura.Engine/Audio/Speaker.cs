using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// All that can be heard in a world. Sounds move on with the world's time, also without a sound device; the window's
/// output mixes what is playing.
/// </summary>
public sealed class Speaker : WorldSystem
{
    private const int MostVoices = 48;
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<string, float> _volumes = [];

    /// <summary>What plays now. Take <see cref="Door"/> to read it from another thread.</summary>
    internal IReadOnlyList<Voice> Voices => _voices;

    internal object Door { get; } = new();

    /// <summary>How many sounds can be heard now.</summary>
    public int Playing => _voices.Count;

    /// <summary>Volume of everything, 0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Sets the volume of a group such as "music", 0 to 1.</summary>
    public void SetVolume(string group, float volume) => _volumes[group] = Math.Clamp(volume, 0f, 1f);

    public float GetVolume(string group) => _volumes.GetValueOrDefault(group, 1f);

    /// <summary>Plays a sound everywhere the same. Null plays nothing, so that a missing sound needs no care.</summary>
    public Voice? Play(Sound? sound, float volume = 1f, float pitch = 1f, bool loops = false, string group = "effects") =>
        Start(sound, volume, pitch, loops, group, null);

    /// <summary>Plays a sound at a place in the world: quieter with distance, from its side.</summary>
    public Voice? PlayAt(Vector3 place, Sound? sound, float volume = 1f, float pitch = 1f, float range = 20f, string group = "effects")
    {
        var voice = Start(sound, volume, pitch, false, group, place);
        if (voice is not null)
        {
            voice.Range = range;
        }

        return voice;
    }

    protected internal override void OnLateFrame(float seconds)
    {
        var ears = Ears();
        lock (Door)
        {
            foreach (var voice in _voices)
            {
                voice.Advance(World.Time.RealDelta);
                voice.Hear(ears, Volume * GetVolume(voice.Group));
            }

            _voices.RemoveAll(static v => v.IsDone);
        }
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

    private Voice? Start(Sound? sound, float volume, float pitch, bool loops, string group, Vector3? place)
    {
        if (sound is null)
        {
            return null;
        }

        var voice = new Voice(sound, loops, group) { Volume = volume, Pitch = pitch, Place = place };
        voice.Hear(Ears(), Volume * GetVolume(group));
        lock (Door)
        {
            if (_voices.Count >= MostVoices)
            {
                // The oldest short sound makes room; music stays.
                var oldest = _voices.Find(static v => !v.Loops) ?? _voices[0];
                oldest.Stop();
                _voices.Remove(oldest);
            }

            _voices.Add(voice);
        }

        return voice;
    }
}
