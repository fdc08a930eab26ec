/*
 * Checks the way from recipe text to audible samples. SoundRecipes turns text into sounds, the
 * Speaker of a world starts them, and SoundMixer.Mix writes what is heard into a buffer, left and
 * right in turn. The tests call Mix themselves, so what is heard depends only on how far they run
 * the world and how much they mix. Places are heard relative to the camera, which tests about
 * direction or distance therefore create first.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Audio;

public sealed class SoundTests
{
    private readonly List<string> _logLines = [];
    private readonly SoundRecipes _recipes;

    /// <summary>
    /// xUnit makes a new instance for each test case, so recipes and log lines don't carry over.
    /// </summary>
    public SoundTests() => _recipes = new SoundRecipes(new Log { Write = _logLines.Add });

    [Fact]
    public void A_sound_that_can_not_be_read_silences_no_other()
    {
        using var world = new World();
        _recipes.Add("[hum]\ntone sine 200 length=2 fade=0");
        var speaker = world.Get<Speaker>();
        // A looping sound without samples has no position to return to. The mixer must get past it
        // and still play the hum.
        speaker.Play(new Sound("nothing", []), loops: true);
        speaker.Play(_recipes["hum"]);
        float[] heard = new float[2000];
        SoundMixer.Mix(speaker, heard);
        Assert.Contains(heard, static v => MathF.Abs(v) > 0.01f);
    }

    [Fact]
    public void Recipes_become_sounds_that_repeat_exactly_and_stay_within_bounds()
    {
        const string Text = """
            [click]
            tone triangle 880>1320 length=0.08 gain=0.3
            noise length=0.02 gain=0.1 low=4000
            [higher]
            like click pitch=2
            [song]
            song tempo=120
            play piano gain=0.2 : C4 [E4 G4]/2 -/1
            play shaker gain=0.1 times=2 : x -
            """;
        _recipes.Add(Text);
        // The length is that of the longest part, 0.08 against the noise's 0.02. Twice the pitch
        // then halves it to 0.04 for "higher".
        Assert.Equal(0.08f, _recipes["click"]!.Seconds, 2);
        Assert.Equal(0.04f, _recipes["higher"]!.Seconds, 2);
        Assert.InRange(_recipes["song"]!.Seconds, 1.5f, 1.8f);
        // The lower bound rules out silence, the upper one clipping.
        Assert.All(_recipes.Names, n => Assert.InRange(_recipes[n]!.Peak(0, int.MaxValue), 0.02f, 1f));

        var again = new SoundRecipes(new Log());
        again.Add(Text);
        // The recipe contains noise, so equal samples from a second instance show that the noise
        // is the same each time.
        Assert.Equal(_recipes["click"]!.Left, again["click"]!.Left);
    }

    [Theory]
    [InlineData("tone sine high length=1")]
    [InlineData("play piano : H4")]
    [InlineData("play kazoo : C4")]
    [InlineData("like nothing")]
    [InlineData("")]
    public void A_faulty_recipe_gives_silence_and_a_line_in_the_log(string line)
    {
        _recipes.Add("[bad]\n" + line);
        Assert.Null(_recipes["bad"]);
        // Asked again, the faulty recipe must still give null and not throw.
        Assert.Null(_recipes["bad"]);
        Assert.Contains(_logLines, static l => l.Contains("bad"));
    }

    [Fact]
    public void An_echo_that_was_cut_off_is_not_heard_in_the_next_room()
    {
        using var world = new World();
        world.Create("eyes").Add<Camera>();
        world.Step(0.02f);
        _recipes.Add("[knock]\ntone sine 400 length=0.1 fade=0");
        var speaker = world.Get<Speaker>();
        speaker.PlayAt(Vector3.UnitZ, _recipes["knock"]);
        speaker.Echo = 1f;
        Assert.True(LoudestIn(0.2f) > 0.01f);
        speaker.Echo = 0f;
        // Mixes 3 seconds with the echo off, so that the knock is over. Anything heard after
        // turning it on again would be left over from before.
        LoudestIn(3f);
        speaker.Echo = 1f;
        Assert.InRange(LoudestIn(1f), 0f, 0.001f);

        float LoudestIn(float seconds)
        {
            float loudest = 0f;
            // 640 values are 320 pairs, which is 0.01 seconds at 32,000 samples a second and
            // matches the step of the loop.
            float[] heard = new float[640];
            for (float t = 0f; t < seconds; t += 0.01f)
            {
                SoundMixer.Mix(speaker, heard);
                loudest = MathF.Max(loudest, heard.Max(MathF.Abs));
            }

            return loudest;
        }
    }

    [Fact]
    public void A_sound_is_heard_from_its_side_and_not_from_afar()
    {
        using var world = new World();
        world.Create("eyes").Add<Camera>();
        world.Step(0.02f);
        _recipes.Add("[hum]\ntone sine 200 length=2 fade=0");
        var speaker = world.Get<Speaker>();
        var right = speaker.PlayAt(new Vector3(5, 0, 0), _recipes["hum"])!;
        var far = speaker.PlayAt(new Vector3(0, 0, 50), _recipes["hum"])!;
        // The left ear hears less but not nothing, while a sound 50 away is silent.
        Assert.True(right.Right > right.Left && right.Left > 0f);
        Assert.Equal(0f, far.Left);

        float[] heard = new float[2000];
        SoundMixer.Mix(speaker, heard);
        Assert.Contains(heard, static v => MathF.Abs(v) > 0.01f);
        // Only 1000 pairs were mixed, so it is the world's time that ends the 2-second sound.
        world.Run(2.1f);
        Assert.True(right.IsDone);
        // Playing null must simply do nothing, as a recipe that can't be read gives null.
        speaker.Play(null);
    }

    [Theory]
    [InlineData(3e6f)]
    [InlineData(float.NaN)]
    [InlineData(-1f)]
    public void A_sound_with_an_extreme_pitch_silences_no_other(float pitch)
    {
        using var world = new World();
        var speaker = world.Get<Speaker>();
        _recipes.Add("[car]\ntone sine 200 length=2 fade=0\n\n[hum]\ntone sine 200 length=2 fade=0");
        // The pitch is changed on the running voice. None of these values may reach the mix as an
        // endless or undefined number, or the hum would be lost with it.
        speaker.Play(_recipes["car"], loops: true)!.Pitch = pitch;
        speaker.Play(_recipes["hum"]);
        float[] heard = new float[2000];
        SoundMixer.Mix(speaker, heard);
        Assert.Contains(heard, static v => MathF.Abs(v) > 0.01f);
        Assert.All(heard, static v => Assert.True(float.IsFinite(v)));
    }

    [Fact]
    public void A_sound_played_twice_at_once_is_heard_once_and_stops_without_a_crack()
    {
        using var world = new World();
        var speaker = world.Get<Speaker>();
        _recipes.Add("[hum]\nlevel -16\ntone sine 200 length=2 fade=0");
        var voice = speaker.Play(_recipes["hum"])!;
        speaker.Play(_recipes["hum"]);
        // The second call in the same moment joins the first voice, so the sound isn't doubled in
        // loudness.
        Assert.Equal(1, speaker.Playing);

        var heard = new List<float>();
        // 1024 pairs, as long as the step of 0.032 seconds below, so world and mixer keep the same
        // pace.
        float[] moment = new float[2048];
        for (int i = 0; i < 20; i++)
        {
            if (i == 10)
            {
                voice.Stop();
            }

            world.Step(0.032f);
            SoundMixer.Mix(speaker, moment);
            heard.AddRange(moment.Where(static (_, n) => n % 2 == 0));
        }

        Assert.True(heard.Take(10000).Max() > 0.1f);
        // A 200 Hz tone changes by at most about 0.04 of its height from one sample to the next. A
        // sudden stop would show as a larger jump.
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, -0.02f, 0.02f));
        // The voice is stopped before the eleventh block, so it has two blocks, 0.064 seconds, to
        // fade out.
        Assert.All(heard.Skip(12 * 1024), static value => Assert.InRange(value, -1e-6f, 1e-6f));
    }

    [Fact]
    public void The_same_sound_is_started_at_most_three_times_at_once()
    {
        using var world = new World();
        var speaker = world.Get<Speaker>();
        _recipes.Add("[hit]\ntone sine 200 length=1");
        for (int i = 0; i < 10; i++)
        {
            speaker.PlayAt(new Vector3(i, 0, 0), _recipes["hit"]);
        }

        Assert.Equal(3, speaker.Playing);
        world.Run(0.2f);
        // The first three still play, but a fourth may start after 0.2 seconds. So the limit
        // applies to starts close together, not to the number playing.
        speaker.PlayAt(default, _recipes["hit"]);
        Assert.Equal(4, speaker.Playing);
    }

    [Fact]
    public void A_sound_still_being_made_is_heard_whole_afterwards_but_not_in_another_scene()
    {
        var catalogue = new Catalogue();
        catalogue.AddScene("next", static _ => []);
        using var world = new World(catalogue);
        var speaker = world.Get<Speaker>();

        // Long and costly on purpose: the sound must still be in the making after the world has
        // run for a second.
        _recipes.Add("[gust]\nnoise length=150 gain=0.2 count=4\nroom seconds=2 gain=0.2");
        var gust = _recipes.Soon("gust")!;
        Assert.Same(gust, _recipes.Soon("gust"));
        var left = speaker.Play(gust)!;
        var engine = speaker.Play(gust, loops: true)!;
        world.EnterScene("next");
        var wanted = speaker.Play(gust)!;
        world.Run(1f);
        Assert.False(gust.IsMade, "made too fast for this test");
        // Changing the scene ends the single sound but not the looping one. The sound started
        // afterwards waits at time 0 until its samples exist.
        Assert.Equal((true, false, false, 0f), (left.IsDone, engine.IsDone, wanted.IsDone, wanted.Time));

        Assert.True(SpinWait.SpinUntil(() => gust.IsMade, TimeSpan.FromMinutes(1)));
        // Without the engine, what is heard below can only come from the wanted sound.
        engine.Stop();
        world.Run(0.1f);
        float[] heard = new float[2000];
        SoundMixer.Mix(speaker, heard);
        Assert.Contains(heard, static v => MathF.Abs(v) > 0.01f);
        // About the 0.1 seconds run since it was made, so the sound starts at its beginning and
        // doesn't skip the time spent waiting.
        Assert.InRange(wanted.Time, 0.05f, 0.2f);
        Assert.Null(_recipes.Soon("nothing"));
    }

    [Theory]
    [InlineData("call")]
    [InlineData("chime")]
    public void Forty_sounds_at_once_are_hardly_louder_than_four(string kind)
    {
        // The tones range from 200 to 1565 Hz and are separate recipes, so the limit on starting
        // the same sound doesn't thin them out.
        _recipes.Add(string.Join("\n\n", Enumerable.Range(0, 40).Select(static i => $"[hit{i}]\nlevel -32\ntone sine {200 + (i * 35)} length=1 fade=0")));
        Assert.InRange(LoudnessOf(40) - LoudnessOf(4), -2f, 2f);

        float LoudnessOf(int sounds)
        {
            using var world = new World();
            for (int i = 0; i < sounds; i++)
            {
                var (speaker, sound) = (world.Get<Speaker>(), _recipes[$"hit{i}"]);
                _ = kind == "call" ? speaker.PlayAt(default, sound) : speaker.Play(sound);
            }

            // As many values as samples in a second, but in pairs, so this is half a second. Only
            // the left side is measured.
            float[] heard = new float[Sound.SampleRate];
            SoundMixer.Mix(world.Get<Speaker>(), heard);
            return Loudness.Of(new Sound("heard", [.. heard.Where(static (_, i) => i % 2 == 0).Select(static v => (short)(v * short.MaxValue))]));
        }
    }

    [Fact]
    public void A_distant_sound_is_not_heard_close_by_at_its_beginning()
    {
        _recipes.Add("[flute]\ntone sine 400 length=1 fade=0");
        using var world = new World();
        var flute = world.Create("Flute");
        flute.Transform.Position = new(500f, 0f, 0f);
        world.Create("Eyes").Add<Camera>();
        flute.Add<SoundSource>(s => s.Sound = _recipes["flute"]);
        float[] heard = new float[2000];
        // Mixed without a world step in between, so the very first samples must already take the
        // distance into account.
        SoundMixer.Mix(world.Get<Speaker>(), heard);
        Assert.All(heard, static v => Assert.InRange(v, -0.001f, 0.001f));
    }

    [Theory]
    [InlineData("tone sine 200 length=0.9 fade=0 pan=0.4\nloop fade=0.1")]
    [InlineData("tone sine 200 length=0.7 fade=0")]
    public void A_long_sound_is_heard_from_the_disk_as_from_memory(string recipe)
    {
        _recipes.Add("[song]\n" + recipe);
        string path = Path.GetTempFileName();
        // The callback gets the finished waves once, writes them to the file and returns the sound
        // in memory, so both versions stem from the same samples.
        var song = _recipes.Make("song", waves =>
        {
            using var file = File.Create(path);
            SoundFile.Write(file, waves);
            return waves.ToSound();
        })!;

        // Must stay open while the sound is played from it. Closing it at the end of the test
        // deletes the file.
        using var kept = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, 4096, FileOptions.DeleteOnClose);
        Assert.Equal(Play(song), Play(SoundFile.Open("song", kept)!));

        float[] Play(Sound sound)
        {
            using var world = new World();
            var speaker = world.Get<Speaker>();
            // A pitch of 1.3 reads between the stored samples, and the 2 seconds mixed outlast the
            // recipe, so the looping case passes its seam while reading from the disk.
            speaker.Play(sound, pitch: 1.3f, loops: recipe.Contains("loop"));
            float[] heard = new float[2 * 2 * Sound.SampleRate];
            for (int i = 0; i < heard.Length; i += 2000)
            {
                SoundMixer.Mix(speaker, heard.AsSpan(i, 2000));
            }

            Assert.Contains(heard, static v => MathF.Abs(v) > 0.01f);
            return heard;
        }
    }
}
