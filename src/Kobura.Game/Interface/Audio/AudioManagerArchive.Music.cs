using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

public sealed partial class AudioManagerArchive
{
    private const string Corridor = "generalBackgroundNoiseCorridorHallway";

    /// <summary>Songs of the start scene.</summary>
    public enum AudioClipSong
    {
        QZ,
        KX,
        VW,
        KX_LEGACY,
        QVR,
        REST_CALM,
    }

    /// <summary>The start scene's music. Editions QZ and QEV play the chosen song at once; the start menu starts that of the others.</summary>
    public void initAudio(AudioClipSong song, bool play)
    {
        if (AllStaticMemberVariable.BUILD_QVR)
        {
            return;
        }

        if (AllStaticMemberVariable.BUILD_QEV)
        {
            int track = SaveGame.Instance.newJSON.jsonConfig.QEV_BG_MUSIC;
            ChooseMusic(track switch { 0 => "", 2 => "qev_music/QEV_MUSIC_5_TimetoSpare", _ => "qev_music/QEV_MUSIC_2_InterstellarMood" }, play);
            return;
        }

        bool chosen = AllStaticMemberVariable.BUILD_QUESSA_QZ;
        var own = AllStaticMemberVariable.BUILD_VW_or_YH ? AudioClipSong.VW : AudioClipSong.KX;
        ChooseMusic(File(chosen ? song : own), chosen && play);
    }

    /// <summary>The ambience that belongs to a scene of the story.</summary>
    public void playBackgroundMusic(string scene)
    {
        string? own = scene switch
        {
            AllStaticMemberVariable.SCENE_NAME_STORY_MODE or AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_0
                or AllStaticMemberVariable.SCENE_NAME_STORY_MODE_24_HILLS => "wind2",
            _ when scene.Contains("_Basement_") => "basementSoundDarker",
            _ when scene.Contains("EngineRoom") || scene.Contains("StorageRoom") => "engineElectronicalRoom",
            _ => null,
        };
        if (own is not null || AllStaticMemberVariable.PLAY_BACKGROUND_MUSIC)
        {
            ChooseMusic(own ?? Corridor, play: true);
        }
    }

    public void playHeartBeat() => ChooseMusic("audioHeartBeat", play: true);

    /// <summary>A numbered track of a map: "Song", "Atmosphere" or "Beat", from 1. The player may have switched this off.</summary>
    public void playBGMusicByTrigger(string kind, int number)
    {
        if (AllStaticMemberVariable.ALLOW_MUSIC_CHANGE)
        {
            ChooseMusic(TrackName(kind, number), play: true);
        }
    }

    internal static string TrackName(string kind, int number) => $"music/!_{kind}_{number}";

    private static string File(AudioClipSong song) => "music/StartScenes/" + song switch
    {
        AudioClipSong.QZ => "Fun_Activity_Montage00_Using",
        AudioClipSong.VW => "promotion_003",
        AudioClipSong.KX_LEGACY => "Music_Background_Start_Scene_SongForensics",
        AudioClipSong.REST_CALM => "BGMusic_RestCalm",
        _ => "Menu_Titles 02 y",
    };
}
