using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>
/// The audio player. Everything that is not part of a character's own animation sounds through it; a name without a
/// sound is silent. The background volume scales what sounds everywhere, not what sounds at a place.
/// </summary>
public sealed partial class AudioManagerArchive : Manager<AudioManagerArchive>
{
    private const string Group = "music";
    private const float Fade = 1.6f;
    private Voice? _music;
    private Voice? _leaving;
    private bool _isClicked;
    private bool _hasPlayed;
    private string _song = "";

    public GameSounds Sounds { get; private set; } = null!;

    /// <summary>Name of the song that plays or was last stopped.</summary>
    public string Song => _song;

    public bool IsMusicPlaying => _music is { IsDone: false };

    /// <summary>True from the moment when music was asked for: making a long song takes a while.</summary>
    public bool IsMusicWanted { get; private set; }

    /// <summary>Volume of the music and of all sounds of the interface, 0 to 1.</summary>
    public float Volume
    {
        get => World.Get<Speaker>().GetVolume(Group);
        set => World.Get<Speaker>().SetVolume(Group, value);
    }

    public void Play(string name, float volume = 1f)
    {
        _hasPlayed = true;
        World.Get<Speaker>().Play(Sounds[name], volume, group: Group);
    }

    /// <summary>Plays a sound in the world, as loud as it is near.</summary>
    public void PlayAt(string name, Vector3 place, float volume = 1f) => World.Get<Speaker>().PlayAt(place, Sounds[name], volume);

    /// <summary>Chooses the music; it fades in as soon as it is ready, while what played fades out.</summary>
    public void ChooseMusic(string song, bool play)
    {
        _song = song;
        if (play)
        {
            playBackgroundMusicStart();
        }
    }

    /// <summary>Starts the chosen music from its beginning, unless one can still hear it: then it goes on.</summary>
    public void playBackgroundMusicStart()
    {
        stopBackgroundMusic();
        IsMusicWanted = _song.Length > 0;
        if (_leaving is { IsDone: false } same && same.Sound.Name == _song)
        {
            same.FadeIn(Fade);
            _music = same;
        }
        else if (IsMusicWanted)
        {
            StartRoutine(Start(_song));
        }
    }

    public void stopBackgroundMusic()
    {
        StopRoutines();
        _music?.FadeOut(Fade);
        (_leaving, _music) = (_music ?? _leaving, null);
        IsMusicWanted = false;
    }

    protected override void OnWake()
    {
        base.OnWake();
        Sounds = new GameSounds(World.Log);
        World.Interface.Clicking = _ => _isClicked = true;
        if (World.Get<Speaker>().IsHeard)
        {
            Sounds.Prepare();
        }
    }

    /// <summary>Each button clicks, unless what it did has a sound of its own.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (_isClicked && !_hasPlayed)
        {
            playAudioClick();
        }

        (_isClicked, _hasPlayed) = (false, false);
    }

    protected override void OnDestroy() => _music?.Stop();

    private IEnumerable<Wait> Start(string song)
    {
        var ready = Sounds.Long(song);
        yield return Wait.For(ready);
        _music = World.Get<Speaker>().Play(ready.Result, loops: true, group: Group);
        _music?.FadeIn(Fade);
    }
}
