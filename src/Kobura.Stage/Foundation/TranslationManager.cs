using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>Texts by key in the player's language; what it lacks is shown in English.</summary>
public sealed class TranslationManager : Manager<TranslationManager>
{
    public const string English = "localization_en";
    public const string Missing = "MISSING_KEY";
    private const string OwnName = "LANGUAGE = ";

    private Dictionary<string, string> _texts = [];
    private Dictionary<string, string> _english = [];
    private ScreenTexts _screens = new([]);

    /// <summary>Told after another language was chosen: texts on the screen are to be read again.</summary>
    public event Action? Changed;

    public string Language { get; private set; } = English;

    /// <summary>Names of the languages that the game has.</summary>
    public static IEnumerable<string> Languages =>
        BuiltIn.Files("translations", "localization_*.txt").Select(static f => Path.GetFileNameWithoutExtension(f));

    /// <summary>What its speakers call a language.</summary>
    public static string NameOf(string language)
    {
        string[] lines = (BuiltIn.ReadText($"translations/{language}.txt") ?? "").Split('\n');
        return lines.FirstOrDefault(static l => l.StartsWith(OwnName, StringComparison.Ordinal))?[OwnName.Length..].Trim() ?? language;
    }

    /// <summary>Takes a language; an unknown one leaves English.</summary>
    public void switchTranslation(string language)
    {
        _english = _english.Count > 0 ? _english : Read([$"translations/{English}.txt"]);
        _texts = language == English ? _english : Read(FilesOf(language));
        _screens = new ScreenTexts(language == English ? [] : Read(ScreensOf(language)));

        // Only now: signs painted on a worker keep this language.
        Language = language;
        World.Interface.Language = language == English ? null : _screens.Say;
        Changed?.Invoke();
    }

    /// <summary>An English text in the player's language, for templates that are filled before they are shown.</summary>
    public string Say(string text) => _screens.Say(text);

    /// <summary>What is painted on signs, for any thread that builds a map.</summary>
    public static string Painted(string text) => Exists ? Instance._screens.Written(text) : text;

    /// <summary>The language of <see cref="Painted"/>. Models with signs are drawn anew when it changes.</summary>
    public static string PaintedLanguage => Exists ? Instance.Language : English;

    /// <summary>Such as "de".</summary>
    public static string Code => PaintedLanguage.Replace("localization_", "");

    public string getValue(string key) =>
        _texts.TryGetValue(key, out string? text) || _english.TryGetValue(key, out text) ? text : Missing;

    protected override void OnWake()
    {
        base.OnWake();
        switchTranslation(ForAllEditions.Language ?? English);
    }

    private IReadOnlyList<string> FilesOf(string language)
    {
        if (Languages.Contains(language))
        {
            return [$"translations/{language}.txt"];
        }

        World.Log.WarnOnce($"There is no language \"{language}\"");
        return [];
    }

    /// <summary>What is written on screens lies in a folder for each language, with a file for each topic.</summary>
    private static IReadOnlyList<string> ScreensOf(string language) =>
        Languages.Contains(language) ? BuiltIn.Files("translations/" + language.Replace("localization_", ""), "*.txt") : [];

    /// <summary>Lines of "KEY = text"; "\n" stands for a new line, "#" begins a remark.</summary>
    private Dictionary<string, string> Read(IReadOnlyList<string> files)
    {
        var texts = new Dictionary<string, string>();
        foreach (string file in files)
        {
            foreach (string line in BuiltIn.ReadText(file)!.Split('\n'))
            {
                int split = line.IndexOf(" = ", StringComparison.Ordinal);
                if (split <= 0 || line[0] == '#')
                {
                    continue;
                }

                var (key, text) = (line[..split].Trim(), line[(split + 3)..].Trim().Replace("\\n", "\n"));
                if (!texts.TryAdd(key, text) && texts[key] != text)
                {
                    World.Log.WarnOnce($"{file}: \"{key}\" has another translation already");
                }
            }
        }

        return texts;
    }
}
