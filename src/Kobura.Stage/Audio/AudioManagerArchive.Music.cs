/*
 * Runs the background music: one selected song, at most one current voice, and older voices that
 * are fading or paused. ChooseMusic selects a song, and playBackgroundMusicStart sets the current
 * voice aside, then takes up an older voice of that song or starts a routine that loads it.
 * Stopping and pausing both end in SetMusicAside, which also cancels a song still loading. Song
 * outlasts both, so the same song can be started again.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Audio;

public sealed partial class AudioManagerArchive
{
    private const float FadeOutSeconds = 4f;

    private const float FadeInSeconds = 1.6f;

    private const float MostPauseSeconds = 180f;
    /// <summary>
    /// Voices that were faded out or paused but may not be done. They are kept so that their song
    /// can go on instead of beginning anew.
    /// </summary>
    private readonly List<Voice> _previousMusic = [];
    /// <summary>
    /// The routine that last began loading a song. It is stopped when the music changes, or a late
    /// song would replace the newer one.
    /// </summary>
    private Routine? _starting;

    public enum AudioClipSong
    {
        QZ,
        KX,
        VW,
        KX_LEGACY,
        QVR,
        REST_CALM,
    }

    /// <summary>Name of the selected song; empty for none.</summary>
    public string Song { get; private set; } = "";

    /// <summary>
    /// False while a song is loading, when IsMusicWanted is already true.
    /// </summary>
    public bool IsMusicPlaying => Music is { IsDone: false };

    public bool IsMusicWanted { get; private set; }

    /// <summary>The chosen music; null if none plays, and while it is still being made.</summary>
    public Voice? Music { get; private set; }

    public void ChooseMusic(string song, bool play)
    {
        // Without play this only changes the selection; music that is playing goes on.
        Song = song;
        if (play)
        {
            playBackgroundMusicStart();
        }
    }

    public void playBackgroundMusicStart()
    {
        // Must come first: it moves the current voice to the older ones, where the search below
        // can find it, and clears IsMusicWanted, which is set afterwards. Choosing the song that
        // already plays thus turns its fade-out into a fade-in of 1.6 seconds.
        stopBackgroundMusic();
        IsMusicWanted = Song.Length > 0;
        Music = _previousMusic.Find(v => !v.IsDone && v.Sound.Name == Song);
        if (Music is not null)
        {
            _previousMusic.Remove(Music);
            Music.FadeIn(FadeInSeconds);
        }
        else if (IsMusicWanted)
        {
            _starting = StartRoutine(Start(Song));
        }
    }

    public void stopBackgroundMusic() => stopBackgroundMusic(FadeOutSeconds);

    public void stopBackgroundMusic(float fade)
    {
        Music?.FadeOut(fade);
        SetMusicAside();
    }

    /// <summary>
    /// Song stays selected, so playBackgroundMusicStart finds the paused voice again as long as it
    /// isn't done.
    /// </summary>
    public void PauseMusic()
    {
        Music?.Pause(FadeOutSeconds, MostPauseSeconds);
        SetMusicAside();
    }

    public void initAudio(AudioClipSong song, bool play)
    {
        if (EditionHas.Mysteries)
        {
            return;
        }

        if (EditionHas.HeroOutfits)
        {
            // This edition takes the track from the save game and ignores the song it was given: 0
            // is no music, 2 is one track, and any other number is the other.
            int track = SaveGame.Instance.newJSON.jsonConfig.QEV_BG_MUSIC;
            ChooseMusic(track switch { 0 => "", 2 => "qev_music/QEV_MUSIC_5_TimetoSpare", _ => "qev_music/QEV_MUSIC_2_InterstellarMood" }, play);
            return;
        }

        // Editions without a choice of song get their own one, selected but not started, whatever
        // play says.
        bool chosen = EditionHas.StartSongChoice;
        var own = EditionHas.SmallFigures ? AudioClipSong.VW : AudioClipSong.KX;
        ChooseMusic(File(chosen ? song : own), chosen && play);
    }

    public void playHeartBeat() => ChooseMusic("audioHeartBeat", play: true);

    /// <summary>
    /// KX and QVR have no line of their own and share the last file.
    /// </summary>
    private static string File(AudioClipSong song) => "music/StartScenes/" + song switch
    {
        AudioClipSong.QZ => "Fun_Activity_Montage00_Using",
        AudioClipSong.VW => "promotion_003",
        AudioClipSong.KX_LEGACY => "Music_Background_Start_Scene_SongForensics",
        AudioClipSong.REST_CALM => "BGMusic_RestCalm",
        _ => "Menu_Titles 02 y",
    };

    private void SetMusicAside()
    {
        // Stops the loading before Music is cleared, so the routine can't set it again afterwards.
        _starting?.Stop();
        // Finished voices are dropped at each change, which keeps the list from growing.
        _previousMusic.RemoveAll(static v => v.IsDone);
        if (Music is not null)
        {
            _previousMusic.Add(Music);
        }

        (Music, IsMusicWanted) = (null, false);
    }

    /// <summary>
    /// Waits for the sound without blocking; Music stays null until then. Result is read only after
    /// the wait, when it is ready.
    /// </summary>
    private IEnumerable<Wait> Start(string song)
    {
        var ready = Sounds.Long(song);
        yield return Wait.For(ready);
        Music = World.Get<Speaker>().Play(ready.Result, loops: true, group: SoundGroup.Songs);
        Music?.FadeIn(FadeInSeconds);
    }
}
