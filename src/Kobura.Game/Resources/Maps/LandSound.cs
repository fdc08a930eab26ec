using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Resources.Maps;

/// <summary>A sound that belongs to a whole map, such as the sea. It loops for as long as one is there.</summary>
public sealed class LandSound : Component
{
    private Voice? _voice;

    /// <summary>Name of its recipe.</summary>
    public string Name { get; set; } = "";

    protected override void OnStart() => StartRoutine(Play());

    protected override void OnDestroy() => _voice?.Stop();

    private IEnumerable<Wait> Play()
    {
        var sound = AudioManagerArchive.Instance.Sounds.Long(Name);
        yield return Wait.For(sound);
        _voice = World.Get<Speaker>().Play(sound.Result, loops: true, group: "music");
    }
}
