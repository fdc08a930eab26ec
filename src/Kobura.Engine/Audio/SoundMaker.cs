/*
 * Turns the lines of a recipe into the samples of one sound. Make first reads every line, which
 * only collects tones, echoes, a room and settings, or prepares a base from speech or another
 * sound. It then works out the length, lays down the base, adds the tones, and runs echoes and
 * room over the sum before trimming and levelling it. The order of lines matters: phrases and song
 * settings must come before the play lines that use them, and all lines draw from one random
 * generator. The collected state is never reset, so an instance serves for one sound.
 */
namespace Kobura.Engine;

internal sealed class SoundMaker
{
    private const float MostSoundSeconds = 180f;

    private const float SilenceThreshold = 0.0004f;

    private const float SpeechLufs = -20f;
    private readonly string _name;
    private readonly SoundRecipes _recipes;
    // Seeded by the name, so that the same name always gives the same noise.
    private readonly Random _random;
    private readonly Score _score;
    private readonly List<Tone> _tones = [];
    private readonly List<(float Delay, float Gain)> _echoes = [];
    /// <summary>
    /// Empty without a base, one array if both ears hear the same, two for left and right. A later
    /// "say" or "like" line replaces it.
    /// </summary>
    private float[]?[] _base = [];
    private (float Seconds, float Gain) _room;
    /// <summary>
    /// Null leaves the loudness as it comes out.
    /// </summary>
    private float? _levelLufs;
    /// <summary>
    /// Null means that the sound doesn't loop; a fade of 0 still makes a loop.
    /// </summary>
    private float? _loopFadeSeconds;
    private float _pitchVariation;

    public SoundMaker(string name, SoundRecipes others)
    {
        (_name, _recipes) = (name, others);
        // string.GetHashCode changes from one run of the program to the next, so the seed is
        // computed here: "ab" gives (17 * 31 + 97) * 31 + 98 = 19442.
        _random = new Random(name.Aggregate(17, static (sum, c) => (sum * 31) + c));
        _score = new Score(_random);
    }

    public T Make<T>(string[] lines, Func<SoundWaves, T> keep)
    {
        foreach (string line in lines)
        {
            Read(line);
        }

        // The base or the tone that ends last decides. Without tones, DefaultIfEmpty supplies 0,
        // as Max would throw on an empty sequence.
        float length = MathF.Max((float)(_base.FirstOrDefault()?.Length ?? 0) / Sound.SampleRate, _tones.Select(static t => t.StartSeconds + t.LengthSeconds).DefaultIfEmpty().Max());
        if (_loopFadeSeconds is not null)
        {
            // A rest at the end of the score makes no tone but still belongs to the loop.
            length = MathF.Max(length, _score.End);
        }

        if (length is <= 0f or > MostSoundSeconds)
        {
            throw new FormatException("it is empty or too long");
        }

        // Leaves space for ringing on: 2 seconds with a room of 1 second and an echo of 0.15
        // seconds become 2 + 0.8 + 0.45 = 3.25 seconds, or 104000 samples.
        int count = (int)((length + (_room.Seconds * 0.8f) + _echoes.Sum(static e => e.Delay * 3f)) * Sound.SampleRate);
        // Rounding the seconds could lose a sample, and then the base would not fit into the
        // buffer.
        count = Math.Max(_base.FirstOrDefault()?.Length ?? 0, count);
        bool hasSides = _base.Length > 1 || _room.Gain > 0f || _tones.Exists(static t => t.Pan != 0f || t.Spread > 0f);
        using var one = Scratch.OfFloats(count);
        // Without sides the right buffer is empty, and the echo and finishing steps below find
        // nothing to do in it.
        using var other = Scratch.OfFloats(hasSides ? count : 0);
        var left = one.Floats;
        var right = other.Floats;
        _base.FirstOrDefault()?.CopyTo(left);
        if (hasSides)
        {
            // A base with one array is first and last at once, so both ears get it.
            _base.LastOrDefault()?.CopyTo(right);
        }

        foreach (var tone in _tones)
        {
            tone.AddTo(left, right, _random);
        }

        // Each echo works on the result of those before it, so echoes are echoed as well.
        foreach (var (delay, gain) in _echoes)
        {
            Echo(left, (int)(delay * Sound.SampleRate), gain);
            Echo(right, (int)(delay * Sound.SampleRate), gain);
        }

        if (_room.Gain > 0f)
        {
            // A room with gain forces two sides above, so right is as long as left here.
            var room = new Echoes(_room.Seconds);
            for (int i = 0; i < left.Length; i++)
            {
                var (echoLeft, echoRight) = room.Next((left[i] + right[i]) * 0.5f);
                left[i] += _room.Gain * echoLeft;
                right[i] += _room.Gain * echoRight;
            }
        }

        SoundShape.Center(left);
        SoundShape.Center(right);
        // Both sides are cut to the longer one. An empty right side counts as 0 and leaves the
        // choice to the left.
        int end = Math.Max(Finish(left), Finish(right));
        left = left[..end];
        right = hasSides ? right[..end] : default;
        if (_loopFadeSeconds is null)
        {
            SoundShape.End(left);
            SoundShape.End(right);
        }

        if (_levelLufs is { } level)
        {
            // Decibels become a factor: a measured -26 with a wanted -20 gives 10^(6 / 20), about
            // 2. Both sides get the same factor, which keeps their balance.
            float gain = MathF.Pow(10f, (level - Loudness.Of(left, right)) / 20f);
            SoundShape.Scale(left, gain);
            SoundShape.Scale(right, gain);
        }

        // The buffers are disposed when this method returns, so keep has to copy the samples it
        // wants to hold on to.
        return keep(new SoundWaves(_name, left, right, _pitchVariation));
    }

    private void Read(string line)
    {
        string[] notes = line.Split(" : ", 2);
        string[] words = notes[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A key given twice in a line makes ToDictionary throw.
        var settings = words.Where(static w => w.Contains('=')).Select(static w => w.Split('=', 2)).ToDictionary(static p => p[0], static p => p[1]);
        switch (words[0])
        {
            case "tone":
                Add(new Tone { Wave = words[1], Pitch = Range(words[2]) }, settings);
                break;
            case "noise":
                // The colour may be left out: in "noise gain=0.5" the second word is a setting, so
                // the noise is white.
                Add(new Tone { Wave = "noise", Colour = words.Length > 1 && !words[1].Contains('=') ? words[1] : "white" }, settings);
                break;
            case "echo":
                _echoes.Add((Get(settings, "delay", 0.15f), Get(settings, "gain", 0.3f)));
                break;
            case "room":
                _room = (Get(settings, "seconds", 1f), Get(settings, "gain", 0.2f));
                break;
            case "level":
                _levelLufs = SoundRecipes.Number(words[1]);
                break;
            case "varies":
                _pitchVariation = SoundRecipes.Number(words[1]);
                break;
            case "loop":
                _loopFadeSeconds = Get(settings, "fade", 0f);
                break;
            case "song":
                (_score.Tempo, _score.Swing, _score.Looseness) = (Get(settings, "tempo", 90f), Get(settings, "swing", 0f), Get(settings, "loose", 0f));
                break;
            // Without " : " and notes, the line ends up in the default case and is reported as
            // unknown.
            case "phrase" when notes.Length == 2:
                _score.AddPhrase(words[1], notes[1]);
                break;
            case "play" when notes.Length == 2:
                // AddRange runs the score at once, with the tempo and phrases known so far. "at"
                // counts beats here and goes to Play, so the start that With took from it as
                // seconds is reset.
                _tones.AddRange(_score.Play(
                    pitch => Array.ConvertAll(Instrument.Note(words[1], pitch), t => With(t, settings) with { StartSeconds = 0f }), notes[1],
                    Get(settings, "at", 0f), (int)Get(settings, "times", 1f), settings.GetValueOrDefault("pick", ""), Get(settings, "strum", 0f)));
                break;
            case "say":
                _base = [Speech.Say(
                    words.Skip(1).TakeWhile(static w => !w.Contains('=')), settings.TryGetValue("pitch", out string? high) ? Range(high) : (330f, 260f),
                    Get(settings, "speed", 1f), Get(settings, "size", 0.84f), _random)];
                // Speech gets a usual loudness unless a "level" line came before; a later one
                // overwrites it.
                _levelLufs ??= SpeechLufs;
                break;
            case "like":
                string other = string.Join(' ', words.Skip(1).TakeWhile(static w => !w.Contains('=')));
                var like = _recipes[other] ?? throw new FormatException($"there is no \"{other}\"");
                var (pitch, gain) = (Get(settings, "pitch", 1f), Get(settings, "gain", 1f));
                // OfType drops a missing right side, so the base gets one or two arrays.
                _base = [.. new[] { like.Left, like.Right }.OfType<short[]>().Select(s => SoundShape.Repitch(Sound.Unpack(s), pitch, gain))];
                _pitchVariation = like.PitchVariation;
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is unknown");
        }
    }

    private void Add(Tone tone, Dictionary<string, string> settings)
    {
        var (count, over) = ((int)Get(settings, "count", 1f), Get(settings, "over", 0f));
        for (int i = 0; i < count; i++)
        {
            var one = With(tone, settings);
            // Drawn even for a single tone; skipping it would shift every later random number and
            // change the sound.
            float near = _random.NextSingle();
            // Squaring makes faint copies more frequent than loud ones: 0.5 gives a gain of 0.15 +
            // 0.85 * 0.25 = 0.36. A pan of 0.5 scatters the copies between -0.5 and 0.5.
            _tones.Add(count == 1 ? one : one with
            {
                StartSeconds = one.StartSeconds + (_random.NextSingle() * over),
                Gain = one.Gain * (0.15f + (0.85f * near * near)),
                Pan = one.Pan * ((_random.NextSingle() * 2f) - 1f),
            });
        }
    }

    /// <summary>
    /// A loop is shaped by the end of the score, so that it keeps time; other sounds are cut where
    /// they are no longer heard.
    /// </summary>
    private int Finish(Span<float> side) =>
        side.IsEmpty ? 0
        : _loopFadeSeconds is { } fade ? SoundShape.Loop(side, (int)(_score.End * Sound.SampleRate), (int)(fade * Sound.SampleRate))
        : SoundShape.HeardLength(side, SilenceThreshold);

    private static void Echo(Span<float> samples, int back, float gain)
    {
        // Going forwards in place feeds each echo back in: with a gain of 0.3 a click returns as
        // 0.3, 0.09, 0.027.
        for (int i = back; i < samples.Length; i++)
        {
            samples[i] += samples[i - back] * gain;
        }
    }

    private Tone With(Tone tone, Dictionary<string, string> s)
    {
        if (s.TryGetValue("vary", out string? vary))
        {
            // One factor moves pitch and band together: "vary=0.1" gives 0.9 to 1.1.
            float other = 1f + (((_random.NextSingle() * 2f) - 1f) * SoundRecipes.Number(vary));
            tone = tone with { Pitch = (tone.Pitch.From * other, tone.Pitch.To * other), BandPass = (tone.BandPass.From * other, tone.BandPass.To * other) };
        }

        // The gain multiplies what the tone has, while the other settings replace it.
        return tone with
        {
            StartSeconds = Get(s, "at", tone.StartSeconds),
            LengthSeconds = Get(s, "length", tone.LengthSeconds),
            Gain = tone.Gain * Get(s, "gain", 1f),
            AttackSeconds = Get(s, "attack", tone.AttackSeconds),
            Fade = Get(s, "fade", tone.Fade),
            ReleaseSeconds = Get(s, "release", tone.ReleaseSeconds),
            HighPass = Get(s, "high", tone.HighPass),
            LowPass = s.TryGetValue("low", out string? low) ? Range(low) : tone.LowPass,
            BandPass = s.TryGetValue("band", out string? band) ? Range(band) : tone.BandPass,
            BandWidth = Get(s, "width", tone.BandWidth),
            Vibrato = s.TryGetValue("vibrato", out string? wobble) ? Range(wobble) : tone.Vibrato,
            Drift = s.TryGetValue("drift", out string? drift) ? Range(drift) : tone.Drift,
            Pan = Get(s, "pan", tone.Pan),
            Spread = Get(s, "wide", tone.Spread),
        };
    }

    /// <summary>"0.2..0.5" stands for a random number in that range.</summary>
    private float Get(Dictionary<string, string> settings, string key, float usual)
    {
        if (!settings.TryGetValue(key, out string? text))
        {
            return usual;
        }

        string[] ends = text.Split("..");
        float from = SoundRecipes.Number(ends[0]);
        // A plain number draws nothing from the generator; a range draws anew at each call, so
        // repeated tones differ.
        return ends.Length == 1 ? from : from + (_random.NextSingle() * (SoundRecipes.Number(ends[1]) - from));
    }

    private static (float From, float To) Range(string text)
    {
        // "800>200" glides from 800 to 200; a single number is both ends.
        string[] ends = text.Split('>');
        float from = SoundRecipes.Number(ends[0]);
        return (from, ends.Length > 1 ? SoundRecipes.Number(ends[1]) : from);
    }
}
