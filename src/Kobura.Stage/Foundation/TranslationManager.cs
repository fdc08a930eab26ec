/*
 * Reads tables of "key = text" lines and answers look-ups from them. switchTranslation fills three
 * tables: the language's texts, the English ones on which getValue falls back, and the screen
 * texts, whose keys are English texts themselves. It runs on waking with the stored language and
 * again for a change, then hands the translation to the interface and raises Changed. The static
 * members for signs also work without an instance and then give the text unchanged and English as
 * the language.
 */
using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>Texts by key in the player's language. Missing texts are shown in English.</summary>
public sealed class TranslationManager : Manager<TranslationManager>
{
    public const string English = "localization_en";
    public const string MissingText = "MISSING_KEY";
    private const string NamePrefix = "LANGUAGE = ";

    private Dictionary<string, string> _texts = [];
    private Dictionary<string, string> _english = [];
    private ScreenTexts _screenTexts = new([]);

    /// <summary>Raised after a change of language. Screens must read their texts again.</summary>
    public event Action? Changed;

    public string Language { get; private set; } = English;

    public static IEnumerable<string> Languages =>
        BuiltIn.Files("translations", "localization_*.txt").Select(static f => Path.GetFileNameWithoutExtension(f));

    public static string NameOf(string language)
    {
        string[] lines = (BuiltIn.ReadText($"translations/{language}.txt") ?? "").Split('\n');
        // A line such as "LANGUAGE = Deutsch" gives "Deutsch"; without such a line or without the
        // file, the key itself is the name.
        return lines.FirstOrDefault(static l => l.StartsWith(NamePrefix, StringComparison.Ordinal))?[NamePrefix.Length..].Trim() ?? language;
    }

    public void switchTranslation(string language)
    {
        // English is kept once it has been read, since getValue needs it beside any other
        // language.
        _english = _english.Count > 0 ? _english : Read([$"translations/{English}.txt"]);
        _texts = language == English ? _english : Read(FilesOf(language));
        _screenTexts = new ScreenTexts(language == English ? [] : Read(ScreenFilesOf(language)));

        // The language changes after the texts. Otherwise a worker could paint a sign with an old text and mark it with the new language.
        Language = language;
        World.Interface.Language = language == English ? null : _screenTexts.Translate;
        Changed?.Invoke();
    }

    public string Translate(string text) => _screenTexts.Translate(text);

    /// <summary>Any thread can call it.</summary>
    public static string SignText(string text) => Exists ? Instance._screenTexts.TranslateFixed(text) : text;

    public static string SignLanguage => Exists ? Instance.Language : English;

    public static string SignLanguageCode => SignLanguage.Replace("localization_", "");

    public string getValue(string key) =>
        _texts.TryGetValue(key, out string? text) || _english.TryGetValue(key, out text) ? text : MissingText;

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
        // Without files the table stays empty, so getValue answers in English, though Language
        // still takes the unknown name.
        return [];
    }

    /// <summary>
    /// For "localization_de", these are the text files in "translations/de", read together into one
    /// table.
    /// </summary>
    private static IReadOnlyList<string> ScreenFilesOf(string language) =>
        Languages.Contains(language) ? BuiltIn.Files("translations/" + language.Replace("localization_", ""), "*.txt") : [];

    private Dictionary<string, string> Read(IReadOnlyList<string> files)
    {
        var texts = new Dictionary<string, string>();
        foreach (string file in files)
        {
            foreach (string line in BuiltIn.ReadText(file)!.Split('\n'))
            {
                int split = line.IndexOf(" = ", StringComparison.Ordinal);
                // Skips comments and lines without a key. An empty line has a split of -1, so
                // line[0] is never reached for it.
                if (split <= 0 || line[0] == '#')
                {
                    continue;
                }

                // Only the first separator counts: "a = b = c" gives the key "a" and the text "b =
                // c". A written \n becomes a line break.
                var (key, text) = (line[..split].Trim(), line[(split + 3)..].Trim().Replace("\\n", "\n"));
                // The first translation of a key stays; a repeated key is reported only if its
                // text differs.
                if (!texts.TryAdd(key, text) && texts[key] != text)
                {
                    World.Log.WarnOnce($"{file}: \"{key}\" has another translation already");
                }
            }
        }

        return texts;
    }
}
