using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>Plays sounds and music by name. A name without a sound is silent.</summary>
public sealed partial class AudioManagerArchive : Manager<AudioManagerArchive>
{
    private bool _isClicked;
    private bool _hasPlayed;
    private bool _isPrepared;

    public GameSounds Sounds { get; private set; } = null!;

    /// <summary>Volume of the music and of all sounds of the interface, 0 to 1.</summary>
    public float Volume
    {
        get => World.Get<Speaker>().GetVolume(SoundGroup.Music);
        set => World.Get<Speaker>().SetVolume(SoundGroup.Music, value);
    }

    public void Play(string name, float volume = 1f)
    {
        _hasPlayed = true;
        World.Get<Speaker>().Play(Sounds[name], volume, group: SoundGroup.Music);
    }

    public void PlayAt(string name, Vector3 place, float volume = 1f) => World.Get<Speaker>().PlayAt(place, Sounds[name], volume);

    protected override void OnWake()
    {
        base.OnWake();
        Sounds = new GameSounds(World.Log);
        World.Interface.Clicking = _ => _isClicked = true;
        Object.Add<VoicesFirst>();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (!_isPrepared && World.Get<Speaker>().IsHeard)
        {
            // The sound device starts some frames after the game.
            _isPrepared = true;
            Sounds.Prepare();
        }

        if (_isClicked && !_hasPlayed)
        {
            playAudioClick();
        }

        (_isClicked, _hasPlayed) = (false, false);
    }

    protected override void OnDestroy() => Music?.Stop();
}
