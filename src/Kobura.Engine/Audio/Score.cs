namespace Kobura.Engine;

internal sealed class Score(Random random)
{
    private const float SwellDecibels = 2f;

    private const float SoftStrokeTopHertz = 5000f;

    private const float HardStrokeAddedHertz = 10000f;
    private readonly Dictionary<string, string> _phrases = [];

    /// <summary>Beats a minute.</summary>
    public float Tempo { get; set; } = 90f;

    /// <summary>Delay of the notes halfway between two beats, as a part of a beat.</summary>
    public float Swing { get; set; }

    /// <summary>Imprecision of the musicians: 0 is a machine, 1 is a relaxed band.</summary>
    public float Looseness { get; set; }

    /// <summary>End of the last note or rest in seconds.</summary>
    public float End { get; private set; }

    /// <summary>"@name" stands for these notes in later lines.</summary>
    public void AddPhrase(string name, string notes) => _phrases[name] = notes;

    /// <param name="note">Makes the layers of a note from its pitch.</param>
    /// <param name="notes">Notes as "C4/2", chords as "[C4 E4 G4]/4", rests as "-/1"; "x" is a beat without pitch.</param>
    /// <param name="at">Beats before the first note.</param>
    /// <param name="pick">The places of a chord's notes in the order in which they are picked, "0" for none; empty strikes them together.</param>
    /// <param name="strum">Seconds from one note of a struck chord to the next.</param>
    public IEnumerable<Tone> Play(Func<float, Tone[]> note, string notes, float at, int times, string pick, float strum)
    {
        float beat = at;
        float bar = 0f;
        var chords = Words(notes).Select(Read).ToArray();
        float[] swells = Swells(chords);
        for (int time = 0; time < times; time++)
        {
            for (int n = 0; n < chords.Length; n++)
            {
                var (chord, beats) = chords[n];
                bool picks = pick.Length > 0 && chord.Length > 1;

                // The first chord sets the speed of picking. A shorter chord gets fewer notes, a longer one rings on.
                bar = bar == 0f && picks ? beats : bar;
                int count = picks ? Math.Min(pick.Length, (int)MathF.Round(pick.Length * beats / bar)) : chord.Length;
                for (int i = 0; i < count; i++)
                {
                    int place = picks ? pick[i] - '1' : i;
                    if (place < 0 || place >= chord.Length || chord[place] == "-")
                    {
                        continue;
                    }

                    float start = picks ? beat + (bar * i / pick.Length) : beat;
                    foreach (var tone in Tones(note(Pitch(chord[place])), start, beat + beats, picks ? 0f : i * strum, swells[n]))
                    {
                        yield return tone;
                    }
                }

                beat += beats;
            }
        }

        End = MathF.Max(End, beat * 60f / Tempo);
    }

    private static (string[] Chord, float Beats) Read(string word)
    {
        string[] parts = word.Split('/');
        return (parts[0].Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries), parts.Length > 1 ? SoundRecipes.Number(parts[1]) : 1f);
    }

    /// <summary>
    /// Loudness of each note. A melody grows louder towards its highest note and ends softly. Rests, chords and beats without pitch end it.
    /// </summary>
    private float[] Swells((string[] Chord, float Beats)[] notes)
    {
        float[] swells = new float[notes.Length];
        Array.Fill(swells, 1f);
        for (int start = 0, i = 0; i <= notes.Length; i++)
        {
            if (i < notes.Length && notes[i].Chord is [not ("-" or "x")])
            {
                continue;
            }

            int top = start;
            for (int n = start; n < i; n++)
            {
                top = Pitch(notes[n].Chord[0]) > Pitch(notes[top].Chord[0]) ? n : top;
            }

            for (int n = start; n < i && i - start > 2; n++)
            {
                float way = n <= top ? (float)(n - start) / Math.Max(1, top - start) : 1f - (2f * (n - top) / (i - 1 - top));
                swells[n] = MathF.Pow(10f, SwellDecibels * Looseness * way / 20f);
            }

            start = i + 1;
        }

        return swells;
    }

    private IEnumerable<Tone> Tones(Tone[] layers, float from, float to, float late, float swell)
    {
        float second = 60f / Tempo;
        float off = from - MathF.Floor(from);

        // Notes on the beat are louder, and each note's strength varies a little.
        float strength = 1f - (Looseness * ((off > 0.01f ? 0.16f : ((int)from % 2) * 0.07f) + (random.NextSingle() * 0.14f)));
        float softest = SoftStrokeTopHertz + (HardStrokeAddedHertz * Math.Clamp(((strength * swell) - 0.65f) / 0.5f, 0f, 1f));
        float start = (second * (from + (off is > 0.4f and < 0.6f ? Swing : 0f))) + late + (Looseness * random.NextSingle() * 0.014f);
        foreach (var layer in layers)
        {
            yield return layer with
            {
                StartSeconds = start,
                LengthSeconds = layer.LengthSeconds > 0f ? layer.LengthSeconds : MathF.Max(0.05f, (to * second) - start) + layer.ReleaseSeconds,
                Gain = layer.Gain * strength * swell,

                LowPass = layer.IsStruck && layer.LowPass.From == 0f ? (softest, softest) : layer.LowPass,
            };
        }
    }

    private IEnumerable<string> Words(string notes)
    {
        int start = 0, depth = 0;
        for (int i = 0; i <= notes.Length; i++)
        {
            char c = i < notes.Length ? notes[i] : ' ';
            depth += c == '[' ? 1 : c == ']' ? -1 : 0;
            if (c != ' ' || depth > 0)
            {
                continue;
            }

            string word = notes[start..i];
            start = i + 1;
            if (word.StartsWith('@'))
            {
                string phrase = _phrases.GetValueOrDefault(word[1..]) ?? throw new FormatException($"there is no phrase \"{word}\"");
                foreach (string inner in Words(phrase))
                {
                    yield return inner;
                }
            }
            else if (word is not ("" or "|"))
            {
                yield return word;
            }
        }
    }

    private static float Pitch(string note)
    {
        if (note == "x")
        {
            return 100f;
        }

        int step = "C D EF G A B".IndexOf(note[0]);
        int octave = note[^1] - '0';
        if (note[0] == ' ' || step < 0 || octave is < 0 or > 8)
        {
            throw new FormatException($"\"{note}\" is no note");
        }

        step += note.Contains('#') ? 1 : note.Contains('b') ? -1 : 0;
        return 440f * MathF.Pow(2f, (step - 9 + ((octave - 4) * 12)) / 12f);
    }
}
