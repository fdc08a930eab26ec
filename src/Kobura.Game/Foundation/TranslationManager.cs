using Kobura.Engine;

namespace Kobura.Game.Foundation;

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
        _english = _english.Count > 0 ? _english : Read(English);
        _texts = language == English ? _english : Read(language);
        Language = language;
        _screens = new ScreenTexts(language == English ? [] : Read(language.Replace("localization_", "screens_")));
        World.Interface.Language = language == English ? null : _screens.Say;
        Changed?.Invoke();
    }

    public string getValue(string key) =>
        _texts.TryGetValue(key, out string? text) || _english.TryGetValue(key, out text) ? text : Missing;

    protected override void OnWake()
    {
        base.OnWake();
        switchTranslation(English);
    }

    /// <summary>Lines of "KEY = text"; "\n" stands for a new line, "#" begins a remark.</summary>
    private Dictionary<string, string> Read(string language)
    {
        var texts = new Dictionary<string, string>();
        string? file = PrivateStorage.IsSafeName(language) ? BuiltIn.ReadText($"translations/{language}.txt") : null;
        if (file is null)
        {
            World.Log.WarnOnce($"There is no language \"{language}\"");
            return texts;
        }

        foreach (string line in file.Split('\n'))
        {
            int split = line.IndexOf(" = ", StringComparison.Ordinal);
            if (split > 0 && line[0] != '#' && !texts.TryAdd(line[..split].Trim(), line[(split + 3)..].Trim().Replace("\\n", "\n")))
            {
                World.Log.WarnOnce($"{language}: key \"{line[..split].Trim()}\" stands there twice");
            }
        }

        return texts;
    }
}
