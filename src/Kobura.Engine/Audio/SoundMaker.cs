namespace Kobura.Engine;

internal sealed class SoundMaker
{
    private const float Longest = 180f;

    private const float Faint = 0.0004f;

    private const float Speaking = -20f;
    private readonly string _name;
    private readonly SoundRecipes _others;
    // Seeded by the name, so that the same name always gives the same noise.
    private readonly Random _random;
    private readonly Score _score;
    private readonly List<Tone> _tones = [];
    private readonly List<(float Delay, float Gain)> _echoes = [];
    private float[]?[] _base = [];
    private (float Seconds, float Gain) _room;
    private float? _level;
    private float? _loop;
    private float _varies;

    public SoundMaker(string name, SoundRecipes others)
    {
        (_name, _others) = (name, others);
        _random = new Random(name.Aggregate(17, static (sum, c) => (sum * 31) + c));
        _score = new Score(_random);
    }

    public T Make<T>(string[] lines, Func<SoundWaves, T> keep)
    {
        foreach (string line in lines)
        {
            Read(line);
        }

        float length = MathF.Max((float)(_base.FirstOrDefault()?.Length ?? 0) / Sound.Rate, _tones.Select(static t => t.At + t.Length).DefaultIfEmpty().Max());
        if (_loop is not null)
        {
            length = MathF.Max(length, _score.End);
        }

        if (length is <= 0f or > Longest)
        {
            throw new FormatException("it is empty or too long");
        }

        int count = (int)((length + (_room.Seconds * 0.8f) + _echoes.Sum(static e => e.Delay * 3f)) * Sound.Rate);
        count = Math.Max(_base.FirstOrDefault()?.Length ?? 0, count);
        bool hasSides = _base.Length > 1 || _room.Gain > 0f || _tones.Exists(static t => t.Pan != 0f || t.Wide > 0f);
        using var one = Scratch.OfFloats(count);
        using var other = Scratch.OfFloats(hasSides ? count : 0);
        var left = one.Floats;
        var right = other.Floats;
        _base.FirstOrDefault()?.CopyTo(left);
        if (hasSides)
        {
            _base.LastOrDefault()?.CopyTo(right);
        }

        foreach (var tone in _tones)
        {
            tone.AddTo(left, right, _random);
        }

        foreach (var (delay, gain) in _echoes)
        {
            Echo(left, (int)(delay * Sound.Rate), gain);
            Echo(right, (int)(delay * Sound.Rate), gain);
        }

        if (_room.Gain > 0f)
        {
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
        int end = Math.Max(Finish(left), Finish(right));
        left = left[..end];
        right = hasSides ? right[..end] : default;
        if (_loop is null)
        {
            SoundShape.End(left);
            SoundShape.End(right);
        }

        if (_level is { } level)
        {
            float gain = MathF.Pow(10f, (level - Loudness.Of(left, right)) / 20f);
            SoundShape.Scale(left, gain);
            SoundShape.Scale(right, gain);
        }

        return keep(new SoundWaves(_name, left, right, _varies));
    }

    private void Read(string line)
    {
        string[] notes = line.Split(" : ", 2);
        string[] words = notes[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var settings = words.Where(static w => w.Contains('=')).Select(static w => w.Split('=', 2)).ToDictionary(static p => p[0], static p => p[1]);
        switch (words[0])
        {
            case "tone":
                Add(new Tone { Wave = words[1], Pitch = Range(words[2]) }, settings);
                break;
            case "noise":
                Add(new Tone { Wave = "noise", Colour = words.Length > 1 && !words[1].Contains('=') ? words[1] : "white" }, settings);
                break;
            case "echo":
                _echoes.Add((Get(settings, "delay", 0.15f), Get(settings, "gain", 0.3f)));
                break;
            case "room":
                _room = (Get(settings, "seconds", 1f), Get(settings, "gain", 0.2f));
                break;
            case "level":
                _level = SoundRecipes.Number(words[1]);
                break;
            case "varies":
                _varies = SoundRecipes.Number(words[1]);
                break;
            case "loop":
                _loop = Get(settings, "fade", 0f);
                break;
            case "song":
                (_score.Tempo, _score.Swing, _score.Loose) = (Get(settings, "tempo", 90f), Get(settings, "swing", 0f), Get(settings, "loose", 0f));
                break;
            case "phrase" when notes.Length == 2:
                _score.Keep(words[1], notes[1]);
                break;
            case "play" when notes.Length == 2:
                _tones.AddRange(_score.Play(
                    pitch => Array.ConvertAll(Instrument.Note(words[1], pitch), t => With(t, settings) with { At = 0f }), notes[1],
                    Get(settings, "at", 0f), (int)Get(settings, "times", 1f), settings.GetValueOrDefault("pick", ""), Get(settings, "strum", 0f)));
                break;
            case "say":
                _base = [Speech.Say(
                    words.Skip(1).TakeWhile(static w => !w.Contains('=')), settings.TryGetValue("pitch", out string? high) ? Range(high) : (330f, 260f),
                    Get(settings, "speed", 1f), Get(settings, "size", 0.84f), _random)];
                _level ??= Speaking;
                break;
            case "like":
                string other = string.Join(' ', words.Skip(1).TakeWhile(static w => !w.Contains('=')));
                var like = _others[other] ?? throw new FormatException($"there is no \"{other}\"");
                var (pitch, gain) = (Get(settings, "pitch", 1f), Get(settings, "gain", 1f));
                _base = [.. new[] { like.Left, like.Right }.OfType<short[]>().Select(s => SoundShape.Repitch(Sound.Unpack(s), pitch, gain))];
                _varies = like.Varies;
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is unknown");
        }
    }

    /// <summary>Adds a layer once, or several times at random moments, as drops fall. Each copy differs a little.</summary>
    private void Add(Tone tone, Dictionary<string, string> settings)
    {
        var (count, over) = ((int)Get(settings, "count", 1f), Get(settings, "over", 0f));
        for (int i = 0; i < count; i++)
        {
            var one = With(tone, settings);
            float near = _random.NextSingle();
            _tones.Add(count == 1 ? one : one with
            {
                At = one.At + (_random.NextSingle() * over),
                Gain = one.Gain * (0.15f + (0.85f * near * near)),
                Pan = one.Pan * ((_random.NextSingle() * 2f) - 1f),
            });
        }
    }

    /// <returns>Number of samples to play.</returns>
    private int Finish(Span<float> side) =>
        side.IsEmpty ? 0
        : _loop is { } fade ? SoundShape.Loop(side, (int)(_score.End * Sound.Rate), (int)(fade * Sound.Rate))
        : SoundShape.HeardLength(side, Faint);

    private static void Echo(Span<float> samples, int back, float gain)
    {
        for (int i = back; i < samples.Length; i++)
        {
            samples[i] += samples[i - back] * gain;
        }
    }

    private Tone With(Tone tone, Dictionary<string, string> s)
    {
        if (s.TryGetValue("vary", out string? vary))
        {
            float other = 1f + (((_random.NextSingle() * 2f) - 1f) * SoundRecipes.Number(vary));
            tone = tone with { Pitch = (tone.Pitch.From * other, tone.Pitch.To * other), Band = (tone.Band.From * other, tone.Band.To * other) };
        }

        return tone with
        {
            At = Get(s, "at", tone.At),
            Length = Get(s, "length", tone.Length),
            Gain = tone.Gain * Get(s, "gain", 1f),
            Attack = Get(s, "attack", tone.Attack),
            Fade = Get(s, "fade", tone.Fade),
            Release = Get(s, "release", tone.Release),
            High = Get(s, "high", tone.High),
            Low = s.TryGetValue("low", out string? low) ? Range(low) : tone.Low,
            Band = s.TryGetValue("band", out string? band) ? Range(band) : tone.Band,
            Width = Get(s, "width", tone.Width),
            Vibrato = s.TryGetValue("vibrato", out string? wobble) ? Range(wobble) : tone.Vibrato,
            Drift = s.TryGetValue("drift", out string? drift) ? Range(drift) : tone.Drift,
            Pan = Get(s, "pan", tone.Pan),
            Wide = Get(s, "wide", tone.Wide),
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
        return ends.Length == 1 ? from : from + (_random.NextSingle() * (SoundRecipes.Number(ends[1]) - from));
    }

    private static (float From, float To) Range(string text)
    {
        string[] ends = text.Split('>');
        float from = SoundRecipes.Number(ends[0]);
        return (from, ends.Length > 1 ? SoundRecipes.Number(ends[1]) : from);
    }
}
