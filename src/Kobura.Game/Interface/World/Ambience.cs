using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>What a map sounds like by itself: birds by day, crickets by night, one fading into the other. Both wait for the rain to end.</summary>
public sealed class Ambience : Component
{
    private readonly List<(Voice Voice, bool ByNight)> _voices = [];

    protected override void OnStart()
    {
        StartRoutine(Play("ambience_day", byNight: false));
        StartRoutine(Play("ambience_night", byNight: true));
    }

    protected override void OnFrame(float seconds)
    {
        float night = World.Get<Atmosphere>().Night;
        float dry = 1f - (0.9f * Weather.Instance.Clouds);
        foreach (var (voice, byNight) in _voices)
        {
            voice.Volume = dry * (byNight ? night : 1f - night);
        }
    }

    protected override void OnDestroy() => _voices.ForEach(static v => v.Voice.Stop());

    private IEnumerable<Wait> Play(string name, bool byNight)
    {
        var sound = AudioManagerArchive.Instance.Sounds.Long(name);
        yield return Wait.For(sound);
        if (World.Get<Speaker>().Play(sound.Result, 0f, loops: true, group: "music") is { } voice)
        {
            _voices.Add((voice, byNight));
        }
    }
}
