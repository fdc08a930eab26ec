namespace Kobura.Engine;

/// <summary>Turns the lines of one recipe into samples.</summary>
internal sealed class SoundMaker(string name, SoundRecipes others)
{
    private readonly List<Tone> _tones = [];
    private readonly Random _random = new(name.Aggregate(17, static (sum, c) => (sum * 31) + c));
    private readonly List<(float Delay, float Gain)> _echoes = [];
    private float[]? _base;
    private float _tempo = 90f;

    public Sound Make(string[] lines)
    {
        foreach (string line in lines)
        {
            Read(line);
        }

        float length = _tones.Count == 0 ? 0f : _tones.Max(static t => t.At + t.Length);
        length = MathF.Max(length, (_base?.Length ?? 0f) / Sound.Rate);
        if (length is <= 0f or > 180f)
        {
            throw new FormatException("it is empty or too long");
        }

        float[] samples = new float[Math.Max(_base?.Length ?? 0, (int)((length + _echoes.Sum(static e => e.Delay * 3f)) * Sound.Rate))];
        _base?.CopyTo(samples, 0);
        foreach (var tone in _tones)
        {
            tone.AddTo(samples, _random);
        }

        foreach (var (delay, gain) in _echoes)
        {
            int back = (int)(delay * Sound.Rate);
            for (int i = back; i < samples.Length; i++)
            {
                samples[i] += samples[i - back] * gain;
            }
        }

        return new Sound(name, samples);
    }

    private void Read(string line)
    {
        string[] notes = line.Split(" : ", 2);
        string[] words = notes[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var settings = words.Where(static w => w.Contains('=')).Select(static w => w.Split('=', 2)).ToDictionary(static p => p[0], static p => p[1]);
        switch (words[0])
        {
            case "tone":
                _tones.Add(With(new Tone { Wave = words[1], Pitch = Range(words[2]) }, settings));
                break;
            case "noise":
                _tones.Add(With(new Tone { Wave = "noise" }, settings));
                break;
            case "echo":
                _echoes.Add((Get(settings, "delay", 0.15f), Get(settings, "gain", 0.3f)));
                break;
            case "song":
                _tempo = Get(settings, "tempo", 90f);
                break;
            case "play" when notes.Length == 2:
                Play(With(Instrument(words[1]), settings), notes[1], Get(settings, "at", 0f), (int)Get(settings, "times", 1f));
                break;
            case "say":
                _base = Speech.Say(
                    words.Skip(1).TakeWhile(static w => !w.Contains('=')), settings.TryGetValue("pitch", out string? high) ? Range(high) : (330f, 260f),
                    Get(settings, "speed", 1f), Get(settings, "size", 0.84f), Get(settings, "gain", 0.4f), _random);
                break;
            case "like":
                string other = string.Join(' ', words.Skip(1).TakeWhile(static w => !w.Contains('=')));
                _base = Repitch(others[other]?.Samples ?? throw new FormatException($"there is no \"{other}\""), Get(settings, "pitch", 1f), Get(settings, "gain", 1f));
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is unknown");
        }
    }

    private void Play(Tone voice, string notes, float beat, int times)
    {
        float second = 60f / _tempo;
        for (int time = 0; time < times; time++)
        {
            foreach (string word in Words(notes))
            {
                string[] parts = word.Split('/');
                float beats = parts.Length > 1 ? SoundRecipes.Number(parts[1]) : 1f;
                foreach (string note in parts[0].Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries))
                {
                    if (note != "-")
                    {
                        float pitch = note == "x" ? voice.Pitch.From : Pitch(note);
                        float length = voice.Length > 0f ? voice.Length : (beats * second) + 0.12f;
                        _tones.Add(voice with { At = beat * second, Length = length, Pitch = note == "x" ? voice.Pitch : (pitch, pitch) });
                    }
                }

                beat += beats;
            }
        }
    }

    /// <summary>Splits at blanks, but keeps chords in brackets together.</summary>
    private static IEnumerable<string> Words(string notes)
    {
        int start = 0, depth = 0;
        for (int i = 0; i <= notes.Length; i++)
        {
            char c = i < notes.Length ? notes[i] : ' ';
            depth += c == '[' ? 1 : c == ']' ? -1 : 0;
            if (c == ' ' && depth == 0)
            {
                if (i > start && notes[start..i] != "|")
                {
                    yield return notes[start..i];
                }

                start = i + 1;
            }
        }
    }

    private static Tone Instrument(string name) => name switch
    {
        "piano" => new Tone { Wave = "piano", Fade = 1.5f, Attack = 0.006f, Length = 0f, Low = (3000f, 1200f) },
        "pad" => new Tone { Wave = "triangle", Fade = 0.5f, Attack = 0.35f, Length = 0f, Low = (900f, 700f), Vibrato = (0.003f, 4f) },
        "bass" => new Tone { Wave = "triangle", Fade = 1.5f, Attack = 0.01f, Length = 0f, Low = (500f, 250f) },
        "flute" => new Tone { Wave = "sine", Fade = 0.4f, Attack = 0.06f, Length = 0f, Vibrato = (0.006f, 5f) },
        "bell" => new Tone { Wave = "bell", Fade = 2f, Length = 1.6f },
        "marimba" => new Tone { Wave = "wood", Fade = 1f, Length = 0.6f },
        "guitar" => new Tone { Wave = "pluck", Fade = 1f, Length = 1.2f, Low = (3500f, 2000f) },
        "kick" => new Tone { Wave = "sine", Pitch = (120f, 45f), Length = 0.22f, Fade = 4f },
        "brush" => new Tone { Wave = "noise", Length = 0.12f, Fade = 5f, High = 2500f },
        "hat" => new Tone { Wave = "noise", Length = 0.04f, Fade = 4f, High = 7000f },
        _ => throw new FormatException($"there is no instrument \"{name}\""),
    };

    private Tone With(Tone tone, Dictionary<string, string> s)
    {
        if (s.TryGetValue("vary", out string? vary))
        {
            float other = 1f + (((_random.NextSingle() * 2f) - 1f) * SoundRecipes.Number(vary));
            tone = tone with { Pitch = (tone.Pitch.From * other, tone.Pitch.To * other) };
        }

        return tone with
        {
            At = s.TryGetValue("at", out string? at) ? SoundRecipes.Number(at) : tone.At,
            Length = Get(s, "length", tone.Length),
            Gain = Get(s, "gain", tone.Gain),
            Attack = Get(s, "attack", tone.Attack),
            Fade = Get(s, "fade", tone.Fade),
            High = Get(s, "high", tone.High),
            Low = s.TryGetValue("low", out string? low) ? Range(low) : tone.Low,
            Vibrato = s.TryGetValue("vibrato", out string? wobble) ? Range(wobble) : tone.Vibrato,
        };
    }

    private static float Get(Dictionary<string, string> settings, string key, float usual) =>
        settings.TryGetValue(key, out string? text) ? SoundRecipes.Number(text) : usual;

    private static (float From, float To) Range(string text)
    {
        string[] ends = text.Split('>');
        float from = SoundRecipes.Number(ends[0]);
        return (from, ends.Length > 1 ? SoundRecipes.Number(ends[1]) : from);
    }

    private static float Pitch(string note)
    {
        int step = "C D EF G A B".IndexOf(note[0]);
        int octave = note[^1] - '0';
        if (note[0] == ' ' || step < 0 || octave is < 0 or > 8)
        {
            throw new FormatException($"\"{note}\" is no note");
        }

        step += note.Contains('#') ? 1 : note.Contains('b') ? -1 : 0;
        return 440f * MathF.Pow(2f, (step - 9 + ((octave - 4) * 12)) / 12f);
    }

    private static float[] Repitch(float[] samples, float pitch, float gain)
    {
        float[] result = new float[(int)((samples.Length - 1) / pitch)];
        for (int i = 0; i < result.Length; i++)
        {
            float at = i * pitch;
            int whole = (int)at;
            result[i] = gain * (samples[whole] + ((samples[whole + 1] - samples[whole]) * (at - whole)));
        }

        return result;
    }
}
