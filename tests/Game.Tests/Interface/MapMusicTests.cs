/*
 * Checks when a room's music starts, lingers, stops and resumes as the avatar changes places, and
 * that songs grow quieter while somebody speaks. Go moves the avatar, and Run lets world time pass
 * and returns the audio manager for the next check. Sounds are computed in real time, so some
 * checks spin for up to 30 real seconds while they step the world.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class MapMusicTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    private static AudioManagerArchive Audio => AudioManagerArchive.Instance;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_rooms_music_plays_on_for_a_moment_outside_and_resumes_on_the_players_return()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        AllStaticMemberVariable.PLAY_BACKGROUND_MUSIC = false;
        Go("Place_Cafe");
        Assert.True(SpinWait.SpinUntil(() => Run(0.1f).IsMusicPlaying, 30_000));
        string song = Audio.Song;

        Go("Place_Gate");
        Assert.True(Run(5f).IsMusicPlaying);
        Go("Place_Cafe");
        Assert.True(Run(10f).IsMusicPlaying);
        Go("Place_Gate");
        Assert.False(Run(12f).IsMusicPlaying);

        Go("Place_Cafe");
        Assert.True(Run(1f).IsMusicPlaying);
        Assert.Equal(song, Audio.Song);
        // About 28 seconds of world time have passed since the song was first heard (5 + 10 + 12 +
        // 1), part of them silent. A song begun anew would stand near 1.
        Assert.InRange(Audio.Music!.Time, 20f, 40f);

        Go("Place_MusicShop");
        Assert.True(SpinWait.SpinUntil(() => Run(0.1f).IsMusicPlaying && Audio.Song.Contains("Beat"), 30_000));
    }

    [Fact]
    public void Songs_step_back_while_somebody_speaks_near_the_player()
    {
        World.Create("eyes").Add<Camera>();
        var speaker = World.Get<Speaker>();
        _ = Audio;
        speaker.SetVolume("effects", 0.2f);
        World.Create("girl").Add<Chirps>().Say("Lunch is ready");
        World.Run(0.5f);
        // Only the songs' own channel drops. Its parent "music" stays at 1.
        Assert.InRange(speaker.GetVolume("music/songs"), 0.3f, 0.6f);
        Assert.Equal(1f, speaker.GetVolume("music"));

        // The girl's voice is computed in the background, which can take long.
        Assert.True(SpinWait.SpinUntil(() => Run(5f) is not null && speaker.GetVolume("music/songs") == 1f, 30_000));
    }

    private AudioManagerArchive Run(float seconds)
    {
        World.Run(seconds);
        return Audio;
    }

    /// <summary>
    /// Nothing runs after the move, so its effects come with the next Run.
    /// </summary>
    private void Go(string place)
    {
        World.Step(0.03f);
        Avatar.Own(World)!.Object.Transform.Position = World.Find(place)!.Transform.Position;
    }
}
