using System.Collections.Concurrent;
using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// Sounds written as text. A recipe starts with its name in brackets; each further line adds a layer or shapes the whole:
/// <code>
/// [click]
/// level -30                                              loudness of the finished sound (LUFS); without it the gains decide
/// varies 0.03                                            no two playings have quite the same pitch
/// tone triangle 880>1320 length=0.08 gain=0.3 fade=5     a wave of Timbre that glides
/// noise pink length=0.02 gain=0.1 band=2500>900 width=0.7
/// echo delay=0.12 gain=0.3
/// room seconds=0.8 gain=0.2
/// </code>
/// Songs name their tempo and give instruments notes with lengths in beats. Repeated phrases can have names; chords can be picked note by note.
/// "loop" lets the end ring into the beginning, "loop fade=2" blends the last two seconds into it:
/// <code>
/// song tempo=84 swing=0.1 loose=0.6
/// phrase walk : [C3 G3 E4]/4 [A2 E3 C4]/4
/// play guitar gain=0.3 pick=12321232 times=2 : @walk
/// play flute gain=0.2 at=8 : E5 D5/.5 C5/.5 -/2 G4/4
/// loop
/// </code>
/// Voices say words by their sounds: "say TH R IY pitch=330>260 speed=1 size=0.84".
/// A recipe may begin with "like other/name pitch=1.1": the same sound, higher. A name such as [hit_1..5] stands for five
/// sounds. "vary=0.1" on a layer gives each of them another pitch, and "at=0.04..0.08" another start between these seconds.
/// </summary>
public sealed class SoundRecipes
{
    private readonly Dictionary<string, string[]> _recipes = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, Lazy<Sound?>> _made = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<string, Sound> _coming = new(StringComparer.Ordinal);
    private readonly Dictionary<string, string> _sharedNames = new(StringComparer.Ordinal);
    private readonly Log _log;

    public SoundRecipes(Log log) => _log = log;

    public IEnumerable<string> Names => _recipes.Keys.Order(StringComparer.Ordinal);

    public void Add(string text)
    {
        string? name = null;
        var lines = new List<string>();
        foreach (string raw in text.Split('\n'))
        {
            string line = raw.Trim();
            if (line.StartsWith('[') && line.EndsWith(']'))
            {
                Keep();
                name = line[1..^1];
            }
            else if (line.Length > 0 && line[0] != '#')
            {
                lines.Add(line);
            }
        }

        Keep();

        void Keep()
        {
            string[] recipe = [.. lines];
            string[] parts = name?.Split(", ") ?? [];
            string? first = Array.Find(parts, static p => !p.Contains(".."));
            foreach (string part in parts)
            {
                foreach (string each in Expand(part))
                {
                    // Names with commas between them share one sound. Each name of a numbered row has a sound of its own.
                    (_recipes[each], _sharedNames[each]) = (recipe, each == part ? first! : each);
                }
            }

            lines.Clear();
        }
    }

    /// <summary>Null if there is no such sound or it is faulty. Any thread may ask.</summary>
    public Sound? this[string name] => _made.GetOrAdd(_sharedNames.GetValueOrDefault(name, name), static (n, recipes) => new(() => recipes.Make(n)), this).Value;

    /// <summary>Like the indexer, but without a wait: a worker makes the sound.</summary>
    public Sound? Soon(string name)
    {
        string one = _sharedNames.GetValueOrDefault(name, name);
        return _coming.TryGetValue(one, out var coming) ? coming
            : _made.TryGetValue(one, out var made) && made.IsValueCreated ? made.Value
            : !_recipes.ContainsKey(one) ? this[name]
            : _coming.GetOrAdd(one, static (n, recipes) => new ComingSound(n, () => recipes[n]), this);
    }

    /// <summary>Makes a sound without keeping it.</summary>
    public Sound? Make(string name) => Make(name, static waves => waves.ToSound());

    public T? Make<T>(string name, Func<SoundWaves, T> keep)
        where T : class
    {
        if (!_recipes.TryGetValue(name, out string[]? lines))
        {
            _log.WarnOnce($"There is no sound \"{name}\"");
            return null;
        }

        try
        {
            return new SoundMaker(name, this).Make(lines, keep);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            _log.WarnOnce($"Sound \"{name}\": {e.Message}");
            return null;
        }
    }

    /// <summary>"a, b_1..3" names a, b_1, b_2 and b_3; leading zeros stay.</summary>
    public static IEnumerable<string> Expand(string header)
    {
        foreach (string part in header.Split(", "))
        {
            string[] ends = part.Split("..");
            if (ends.Length == 1)
            {
                yield return part;
                continue;
            }

            string stem = ends[0].TrimEnd("0123456789".ToCharArray());
            string first = ends[0][stem.Length..];
            for (int i = int.Parse(first, CultureInfo.InvariantCulture); i <= int.Parse(ends[1], CultureInfo.InvariantCulture); i++)
            {
                yield return stem + i.ToString(new string('0', first.Length), CultureInfo.InvariantCulture);
            }
        }
    }

    internal static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"\"{text}\" is no number");
}
