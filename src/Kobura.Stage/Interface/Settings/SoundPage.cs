/*
 * Builds the Sound page: volumes, music in maps, voices and the music of the start menu. Changes
 * go through the keeper; those for the start menu also restart its music, so that the player hears
 * the choice right away. EditionHas decides which of the two song lists are offered.
 */
using Kobura.Stage.Audio;
using Song = Kobura.Stage.Audio.AudioManagerArchive.AudioClipSong;

namespace Kobura.Stage.Interface;

public sealed class SoundPage : SettingsPage
{
    /// <summary>
    /// The config keeps the name of the enum value and not the place in this list, so rows can be
    /// moved or get new titles without changing what players have stored.
    /// </summary>
    private static readonly (Song Song, string Title)[] Songs =
    [
        (Song.QZ, "School fair"),
        (Song.KX, "Opening titles"),
        (Song.KX_LEGACY, "Detective club"),
        (Song.REST_CALM, "Quiet afternoon"),
        (Song.VW, "Festival"),
    ];

    [Listed(Order = 2)]
    private static readonly SettingsTab Tab = new("Sound", "sound", static () => new SoundPage());

    protected override void Fill()
    {
        var config = Keeper.Config;
        AddHeading("Volume");
        AddSlider("Music and menus", (0f, 1f, 0.05f), config.BG_VOLUME, Percent, v => Keeper.Change(c => c.BG_VOLUME = v));
        AddSlider("World", (0f, 1f, 0.05f), config.EFFECTS_VOLUME, Percent, v => Keeper.Change(c => c.EFFECTS_VOLUME = v));
        AddSwitch("Music in maps", config.playBackgroundMusic, on => Keeper.Change(c => c.playBackgroundMusic = on));
        // A flag shown as a list: true is the first theme at index 0, false the second at index 1.
        AddChoice(
            "At school", ["Theme 1", "Theme 2"],
            config.defaultMusic ? 0 : 1, chosen => Keeper.Change(c => c.defaultMusic = chosen == 0));

        AddSwitch("Music at some places", config.MUSIC_CHANGE, on => Keeper.Change(c => c.MUSIC_CHANGE = on));
        AddSwitch("Voices", config.audioDub, on => Keeper.Change(c => c.audioDub = on));

        AddHeading("Start menu");
        AddSwitch("Music", config.isBackgroundMusicOnStartScene, on =>
        {
            Keeper.Change(c => c.isBackgroundMusicOnStartScene = on);
            PlayStartMenuMusic();
        });
        if (EditionHas.HeroOutfits)
        {
            // Here the index itself is stored, so a new order of these options would change the
            // meaning of stored choices.
            AddChoice("Song", ["No music", "Interstellar mood", "Time to spare"], config.QEV_BG_MUSIC, index =>
            {
                Keeper.Change(c => c.QEV_BG_MUSIC = index);
                PlayStartMenuMusic();
            });
        }

        if (EditionHas.StartSongChoice)
        {
            // A stored name that isn't in the list gives -1, which is raised to 0 so that the
            // first song is shown.
            int chosen = Array.FindIndex(Songs, s => s.Song.ToString() == config.bmSong);
            AddChoice("Song", [.. Songs.Select(static s => s.Title)], Math.Max(0, chosen), index =>
            {
                Keeper.Change(c => c.bmSong = Songs[index].Song.ToString());
                PlayStartMenuMusic();
            });
        }
    }

    /// <summary>
    /// Reads the config afresh, so it has to be called after the change has been made.
    /// </summary>
    private void PlayStartMenuMusic()
    {
        // Without the home screen a map is running, and its music must not be replaced.
        if (Keeper.World.Interface.Screen<HomeScreen>() is null)
        {
            return;
        }

        var audio = AudioManagerArchive.Instance;
        // Stopping comes first, so that there is silence if the music has just been switched off.
        audio.stopBackgroundMusic();
        // A name that can't be read falls back to the enum's default. The song is only prepared
        // here; whether it plays is decided below.
        audio.initAudio(Enum.TryParse<Song>(Keeper.Config.bmSong, out var song) ? song : default, play: false);
        if (Keeper.Config.isBackgroundMusicOnStartScene)
        {
            audio.playBackgroundMusicStart();
        }
    }
}
