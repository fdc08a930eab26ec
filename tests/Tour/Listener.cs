/*
 * Wraps the interface's language function in a recorder that passes each answer on unchanged and
 * notes the texts that come back untranslated. Listen installs the recorder and, in the same call,
 * gathers the labels that are cut in that frame. Both sorted sets grow over the whole run without
 * duplicates, and Print writes them once at the end.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Tour;

/// <summary>Plays in another language and collects the screens' texts that lack a translation or don't fit.</summary>
internal sealed class Listener(World world, string language)
{
    private readonly SortedSet<string> _missing = new(StringComparer.Ordinal);
    private readonly SortedSet<string> _cut = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds texts whose translation is meant to be the same word: a line "Start = Start" counts,
    /// "Play = Spielen" doesn't. A line without " = " also gets in, as its first and last piece are
    /// one.
    /// </summary>
    private readonly HashSet<string> _equalTranslations = [.. BuiltIn.Files("translations/" + language)
        .SelectMany(static f => BuiltIn.ReadText(f)!.Split('\n')).Select(static l => l.Split(" = ")).Where(static l => l[0] == l[^1]).Select(static l => l[0])];

    private Func<string, string>? _recorder;

    /// <summary>Call it in each frame: the game returns to the save's language whenever it reads a save.</summary>
    public void Listen()
    {
        if (TranslationManager.Instance.Language != "localization_" + language)
        {
            TranslationManager.Instance.switchTranslation("localization_" + language);
        }

        // The comparison keeps the recorder from wrapping itself anew in each frame; any other
        // function found here gets wrapped.
        if (world.Interface.Language is { } say && say != _recorder)
        {
            world.Interface.Language = _recorder = text => NoteMissing(text, say(text));
        }

        _cut.UnionWith(world.Interface.Screens.SelectMany(static s => s.Root.Tree()).OfType<Label>().Where(static l => l.IsCut && l.IsShown).Select(static l => l.Text));
    }

    public void Print()
    {
        Print(_missing, "have no translation");
        Print(_cut, "are cut");
    }

    private static void Print(SortedSet<string> texts, string what)
    {
        Console.WriteLine($"{texts.Count} texts {what}:");
        foreach (string text in texts)
        {
            Console.WriteLine("  " + text.Replace("\n", "\\n"));
        }
    }

    private string NoteMissing(string text, string said)
    {
        // Texts without a letter, such as "12:30", read the same in any language and don't count.
        if (said == text && text.Any(char.IsLetter) && !_equalTranslations.Contains(text))
        {
            _missing.Add(text);
        }

        return said;
    }
}
