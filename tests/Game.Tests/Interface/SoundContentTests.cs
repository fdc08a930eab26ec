/*
 * Checks the game's sounds: that music keeps playing and is cached, that every built-in recipe
 * gives audible samples, and that the words and doors in the game's data lead to sounds. Playback
 * goes through AudioManagerArchive in a GameFixture, while the recipes are computed directly with
 * SoundRecipes.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class SoundContentTests
{
    [Fact]
    public void Music_loops_until_another_song_is_chosen_and_is_kept_for_the_next_start()
    {
        using var game = new GameFixture();
        var player = AudioManagerArchive.Instance;
        player.initAudio(AudioManagerArchive.AudioClipSong.REST_CALM, play: true);
        Assert.True(game.World.RunUntil(() => player.IsMusicPlaying, 30f));
        game.World.Run(100f);
        Assert.True(player.IsMusicPlaying);
        Assert.Single(game.Storage.Files("cache/sounds"));
        player.stopBackgroundMusic();
        Assert.False(player.IsMusicPlaying);
        // An unknown name must pass without an exception.
        player.Play("no such sound");
    }

    [Fact]
    public void Every_sound_can_be_made_and_none_is_silent_or_too_loud()
    {
        var said = new List<string>();
        var recipes = new SoundRecipes(new Log { Write = said.Add });
        foreach (string file in BuiltIn.Files("sounds"))
        {
            recipes.Add(BuiltIn.ReadText(file)!);
        }

        Assert.True(recipes.Names.Count() > 200);
        // A recipe that yields nothing counts as a peak of 0 and fails the lower limit of 0.01.
        var peaks = recipes.Names.AsParallel().Select(name => (name, Peak: recipes[name]?.Samples.Max(MathF.Abs) ?? 0f));
        Assert.Empty(peaks.Where(static p => p.Peak is < 0.01f or > 1f));
        // The query above is lazy and makes the sounds only while it is checked, so the log can be
        // judged only after that.
        Assert.Empty(said);
    }

    /// <summary>
    /// Names are matched with their case: "KATANA" plays one sound, "katana" none.
    /// </summary>
    [Theory]
    [InlineData("KATANA", 1)]
    [InlineData("OUCH_3", 1)]
    [InlineData("katana", 0)]
    public void Words_of_the_games_data_have_their_sounds(string word, int sounds)
    {
        using var game = new GameFixture();
        AudioManagerArchive.Instance.playOption(word);
        Assert.Equal(sounds, game.World.Get<Speaker>().Playing);
    }

    [Fact]
    public void Every_door_has_a_sound_that_exists()
    {
        using var game = new GameFixture();
        // Lines without " = " are skipped. In the others the sound's name stands before the sign.
        foreach (string line in BuiltIn.ReadText("tables/door-sounds.txt")!.Split('\n').Where(static l => l.Contains(" = ")))
        {
            Assert.NotNull(AudioManagerArchive.Instance.Sounds[line.Split(" = ")[0]]);
        }
    }
}
