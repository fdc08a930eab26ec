using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// Sounds written as text. A recipe starts with its name in brackets; each further line adds a layer:
/// <code>
/// [music/click]
/// tone triangle 880>1320 length=0.08 gain=0.3 fade=5
/// noise length=0.02 gain=0.1 low=4000
/// echo delay=0.12 gain=0.3
/// </code>
/// Songs name their tempo and give voices notes with lengths in beats:
/// <code>
/// song tempo=84
/// play piano gain=0.3 : C4 E4 G4/2 -/2 [C4 E4 G4]/4
/// </code>
/// A recipe may begin with "like other/name pitch=1.1": the same sound, higher.
/// </summary>
public sealed class SoundRecipes
{
    private readonly Dictionary<string, string[]> _recipes = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Sound?> _made = new(StringComparer.Ordinal);
    private readonly Log _log;

    public SoundRecipes(Log log) => _log = log;

    public IEnumerable<string> Names => _recipes.Keys.Order(StringComparer.Ordinal);

    /// <summary>Adds all recipes of a text; a later recipe replaces one of the same name.</summary>
    public void Add(string text)
    {
        string? name = null;
        var lines = new List<string>();
        foreach (string raw in text.Split('\n'))
        {
            string line = raw.Split('#')[0].Trim();
            if (line.StartsWith('[') && line.EndsWith(']'))
            {
                Keep();
                name = line[1..^1];
            }
            else if (line.Length > 0)
            {
                lines.Add(line);
            }
        }

        Keep();

        void Keep()
        {
            if (name is not null)
            {
                _recipes[name] = [.. lines];
            }

            lines.Clear();
        }
    }

    /// <summary>The sound of that name, made on first use; null and one line in the log if there is none or it is faulty.</summary>
    public Sound? this[string name]
    {
        get
        {
            lock (_made)
            {
                if (!_made.TryGetValue(name, out var sound))
                {
                    _made[name] = sound = Make(name);
                }

                return sound;
            }
        }
    }

    private Sound? Make(string name)
    {
        if (!_recipes.TryGetValue(name, out string[]? lines))
        {
            _log.WarnOnce($"There is no sound \"{name}\"");
            return null;
        }

        try
        {
            // The same name always gives the same noise.
            return new SoundMaker(name, this).Make(lines);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            _log.WarnOnce($"Sound \"{name}\": {e.Message}");
            return null;
        }
    }

    internal static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"\"{text}\" is no number");
}
