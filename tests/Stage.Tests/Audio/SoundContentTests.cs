/*
 * Checks the game's sounds from their recipes to their playback: loudness and loops, the cache of
 * long sounds, button clicks, speech and door sounds. Tests of playback use a GameFixture and step
 * its world, while the recipe and speech tests work on the data alone.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class SoundContentTests
{
    [Fact]
    public void Music_loops_until_it_is_stopped_and_is_kept_for_the_next_start()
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
        // An unknown name must not throw.
        player.Play("no such sound");
    }

    [Fact]
    public async Task A_damaged_copy_of_a_long_sound_is_made_anew()
    {
        const string Folder = "cache/sounds", Name = "ambience_indoors";
        using var game = new GameFixture();
        // The first call also writes the cached file that is damaged below.
        int whole = await Length();
        string file = $"{Folder}/{Assert.Single(game.Storage.Files(Folder))}";
        byte[] good = game.Storage.ReadBytes(file)!;
        // An empty file, one cut to about half, and one of full length with another first byte.
        // The cut keeps an even number of bytes: of 1003, dividing by 4 and doubling leaves 500.
        foreach (byte[] bad in (byte[][])[[], good[..(good.Length / 4 * 2)], [7, .. good[1..]]])
        {
            // A sound closes its file when it is collected. Windows doesn't replace open files.
            GC.Collect();
            GC.WaitForPendingFinalizers();
            game.Storage.WriteBytes(file, bad);
            Assert.Equal(whole, await Length());
            Assert.Equal(good.Length, game.Storage.ReadBytes(file)!.Length);
        }

        // Each call uses new GameSounds, so no sound held by an earlier instance can stand in for
        // the damaged file.
        static async Task<int> Length() => (await new GameSounds(new Log()).Long(Name))!.Length;
    }

    [Fact]
    public void Every_sound_can_be_made_as_loud_as_its_kind_and_without_a_crack()
    {
        // The lowest and the highest loudness allowed for the sounds of each file, in LUFS.
        var kinds = new Dictionary<string, (float Least, float Most)>
        {
            ["actions"] = (-31.1f, -16f),
            ["animals"] = (-31f, -20f),
            ["calls"] = (-21f, -19f),
            ["cards"] = (-30f, -20f),
            ["fights"] = (-31f, -16f),
            ["together"] = (-31f, -16f),
            ["interface"] = (-32f, -13f),
            ["island"] = (-36f, -16f),
            ["lands"] = (-42f, -32f),
            ["map-music"] = (-31f, -28f),
            ["music"] = (-30f, -27f),
            ["mysteries"] = (-36f, -20f),
            ["nature"] = (-38f, -22f),
            ["party"] = (-30f, -19.9f),
            ["places"] = (-45f, -23f),
            ["practice"] = (-34f, -24f),
            ["rides"] = (-33f, -22f),
            ["story"] = (-26f, -20f),
            ["voices"] = (-24f, -18f),
        };
        var said = new List<string>();
        var recipes = new SoundRecipes(new Log { Write = said.Add });
        var all = new List<(string Name, string Kind)>();
        foreach (string file in BuiltIn.Files("sounds"))
        {
            string text = BuiltIn.ReadText(file)!;
            recipes.Add(text);
            // Only lines wholly in square brackets are heads, and one head can expand to several
            // names.
            var heads = text.Split('\n').Where(static l => l is ['[', .., ']']).Select(static l => SoundRecipes.Expand(l[1..^1]));

            // Songs take long to make, so one of each recipe is enough.
            string kind = Path.GetFileNameWithoutExtension(file);
            // The ending matches both "music" and "map-music".
            all.AddRange(heads.SelectMany(names => kind.EndsWith("music") ? names.Take(1) : names).Select(name => (name, kind)));
        }

        // The query is lazy: the sounds are made only when the first assertion below reads it. The
        // check of the log must therefore come after that one.
        var faults = all.AsParallel().Select(s =>
        {
            var (name, kind) = s;
            if (recipes.Make(name) is not { } sound)
            {
                return $"{name} can't be made";
            }

            // Throws for a file without an entry above, so a new file of sounds needs its range
            // there.
            var (least, most) = kinds[kind];
            float loudness = Loudness.Of(sound);
            // A sound that loops goes from its last sample straight to its first, and a large step
            // is heard as a crack. Ending at 900 and beginning at -200 gives 1100, which is too
            // much.
            int jump = Math.Abs(sound.Left[^1] - sound.Left[0]);
            return loudness < least || loudness > most ? $"{name}: {loudness} LUFS"
                : sound.Peak(0, int.MaxValue) > 0.89f ? $"{name} is cut off at its peaks"
                : jump > 1000 ? $"{name} ends {jump} from where it begins"
                : null;
        });
        // Null stands for a sound without faults, and OfType drops it. Each faulty sound reports
        // only the first fault found.
        Assert.Empty(faults.OfType<string>());
        Assert.Empty(said);
    }

    [Fact]
    public async Task Every_button_clicks_unless_it_has_a_sound_of_its_own()
    {
        using var game = new GameFixture();
        var player = AudioManagerArchive.Instance;
        await player.Sounds.Prepare();
        game.World.Interface.Open<ExampleSimple>();
        game.World.Interface.Click("name");
        game.World.Step(0.03f);
        Assert.Equal(1, game.World.Get<Speaker>().Playing);

        // Gives the first click time to end, or it would be counted again below.
        game.World.Run(1f);
        game.World.Interface.Click("name");
        // Played in the same frame as the click. The count must still be 1, not 2, so the button's
        // own sound takes the place of the usual click.
        player.playAudioSucess();
        game.World.Step(0.03f);
        Assert.Equal(1, game.World.Get<Speaker>().Playing);
    }

    [Theory]
    [InlineData("Hello, Mia. Are you ready?", 8, 3)]
    [InlineData("はい。ええ？", 4, 2)]
    public void Speech_has_the_syllables_and_the_tune_of_its_text(string text, int count, int question)
    {
        // The number called question counts the syllables of the first sentence, so it is also the
        // index of the question's first syllable. "Hello, Mia." has 3, so index 2 ends the
        // statement and index 3 begins the question.
        var syllables = Syllable.Of(text);
        Assert.Equal(count, syllables.Count);
        // A question rises to its highest pitch at the end, while the statement before it must end
        // lower than it began.
        Assert.Equal(syllables[^1].Pitch, syllables.Max(static s => s.Pitch));
        // A pause is part of the length of the syllable before it.
        Assert.True(syllables[question - 1].Seconds > syllables[question].Seconds + 0.2f, "no pause after the first sentence");
        Assert.True(syllables[0].Pitch > syllables[question - 1].Pitch);
    }

    [Fact]
    public void Every_door_has_a_sound_that_exists()
    {
        using var game = new GameFixture();
        // Lines without " = " are skipped. In the others the sound's name stands before the sign,
        // so "creak = gate" would look up "creak".
        foreach (string line in BuiltIn.ReadText("tables/door-sounds.txt")!.Split('\n').Where(static l => l.Contains(" = ")))
        {
            Assert.NotNull(AudioManagerArchive.Instance.Sounds[line.Split(" = ")[0]]);
        }
    }
}
