/*
 * Checks how texts get from English into the chosen language and that the translation files are
 * complete. The first tests cover the rules of translation by key, by English words and for dates,
 * then signs, whose painted text must follow a change of language. The rest gather texts from the
 * code, dialogues, lists, quests and mysteries and look for those that have no translation. They
 * work on TranslationManager.Instance, which keeps the language set last, so a test switches to
 * the language it needs before reading.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed partial class TranslationTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("localization_en", "Settings")]
    [InlineData("localization_de", "Einstellungen")]
    [InlineData("../../device", "Settings")]
    public void Texts_come_in_the_chosen_language_or_else_in_English(string language, string settings)
    {
        var texts = TranslationManager.Instance;
        // A name that is no known language, like the path in the third case, leads to English. An
        // unknown key gives "MISSING_KEY" and not an exception.
        texts.switchTranslation(language);
        Assert.Equal((settings, "MISSING_KEY"), (texts.getValue("SETTINGS"), texts.getValue("NOPE")));
    }

    [Theory]
    [InlineData("Save", "Speichern")]
    [InlineData("Loading . . . ", "Lädt")]
    [InlineData("3 of 12 are here", "3 von 12 sind da")]
    [InlineData("\"Save 2\" is gone", "Weg ist „Save 2“")]
    [InlineData("\"Straw hat\" is gone", "Weg ist „Strohhut“")]
    [InlineData("\"Straw hat\"\n\nSave", "„Strohhut“\n\nSpeichern")]
    [InlineData("'Mika's cat' is gone", "Weg ist „Mika's cat“")]
    [InlineData("Mika is gone", "Weg ist Mika")]
    [InlineData("Red Eggs Found 1/8", "Red Eier: 1/8")]
    [InlineData("Mika", "Mika")]
    [InlineData("0.25 s", "0,25 s")]
    [InlineData("Ready in 2.5 s", "Fertig in 2,5 s")]
    [InlineData("24.12.2026", "24.12.2026")]
    [InlineData("Save\n\nMika\n\n3 of 5 are here", "Speichern\n\nMika\n\n3 von 5 sind da")]
    public void Texts_of_screens_are_translated_by_their_English_words(string text, string said)
    {
        // A "{}" stands for a part that varies, and that part is translated in turn. For "\"Straw
        // hat\" is gone" the whole matches "{} is gone", the inner part matches the quotation
        // entry, and "Straw hat" becomes "Strohhut". Parts without an entry, such as "Red" or
        // "Mika", stay as they are.
        var texts = new ScreenTexts(new()
        {
            ["Save"] = "Speichern",
            ["Loading . . ."] = "Lädt",
            ["{} of {} are here"] = "{} von {} sind da",
            ["{} is gone"] = "Weg ist {}",
            ["{} Eggs Found {}/{}"] = "{} Eier: {}/{}",
            ["Straw hat"] = "Strohhut",
            ["Ready in {} s"] = "Fertig in {} s",
            ["0.5"] = "0,5",
            ["\"{}\""] = "„{}“",
        });
        // The entry for "0.5" shows the decimal sign, so 0.25 becomes 0,25, while the date with
        // its two points is left alone. Paragraphs parted by an empty line are translated one by
        // one, and a blank at the end does not prevent a match.
        Assert.Equal(said, texts.Translate(text));
    }

    [Theory]
    [InlineData("localization_en", "Since Dec 5, 2026")]
    [InlineData("localization_de", "Seit 5.12.2026")]
    [InlineData("localization_es", "Desde 5/12/2026")]
    [InlineData("localization_ja", "2026年12月5日から")]
    public void Dates_are_written_as_the_language_does(string language, string since)
    {
        TranslationManager.Instance.switchTranslation(language);
        // The date is put into the English sentence first and the whole is then translated, so
        // both the words and the order of day, month and year have to change.
        Assert.Equal(since, TranslationManager.Instance.Translate($"Since {Dates.Read("2026-12-05")}"));
    }

    [Fact]
    public void Every_language_has_the_same_texts_of_screens_with_all_their_parts()
    {
        // Reads the lines "English = translation" from all files of a language. Contains comes
        // first, so l[0] is not reached on an empty line. The limit of 2 keeps a further " = "
        // inside the translation.
        string[][] Rows(string language) => [.. BuiltIn.Files("translations/" + language).SelectMany(static f => BuiltIn.ReadText(f)!.Split('\n'))
            .Where(static l => l.Contains(" = ") && l[0] != '#').Select(static l => l.Split(" = ", 2))];
        var all = new[] { "de", "es", "ja" }.ToDictionary(static l => l, Rows);
        // The union of the three languages is the measure, so a text added to one language only is
        // reported for the other two.
        var texts = all.Values.SelectMany(static r => r).Select(static r => r[0]).ToHashSet();
        Assert.All(all.Values, rows =>
        {
            Assert.Empty(texts.Except(rows.Select(static r => r[0])));
            // A text may stand only once in a language, even across its files.
            Assert.DoesNotContain(rows.CountBy(static r => r[0]), static r => r.Value > 1);
            // Splitting at "{}" gives one piece more than there are parts, so equal lengths mean
            // equal numbers of parts. "{} of {} are here" gives three pieces and needs a
            // translation with two parts.
            Assert.Empty(rows.Where(static r => r[0].Split("{}").Length != r[1].Split("{}").Length).Select(static r => r[0]));
        });
    }

    [Fact]
    public void The_font_has_every_letter_of_every_language()
    {
        var fonts = new Fonts();
        var texts = new[] { "de", "es", "ja" }.SelectMany(static l => BuiltIn.Files("translations/" + l)).Select(static f => BuiltIn.ReadText(f)!);
        // Letters that the font lacks come back as the replacement character's picture, so finding
        // that one means the letter is missing.
        var missing = fonts.Find(Fonts.ReplacementCharacter, bold: false);
        // Blanks and control characters such as line ends have no picture to look for. Runes are
        // used instead of chars so that a letter made of two chars is looked up whole.
        Assert.DoesNotContain(string.Concat(texts).EnumerateRunes().Distinct(), r => r.Value > ' ' && fonts.Find(r.Value, bold: false) == missing);

        // Names that players may choose have to be readable too. Each char from '!' up to the last
        // but one is tried behind a Japanese letter, and those that the name rules allow there
        // must be in the font.
        Assert.DoesNotContain(
            Enumerable.Range('!', char.MaxValue - '!').Select(static c => (char)c), c => Names.IsAllowed($"ア{c}") && fonts.Find(c, bold: false) == missing);
    }

    [Fact]
    public void Signs_are_painted_anew_once_the_language_has_changed()
    {
        List<string> painted = [];
        // Each call leaves an entry in the list, so the list shows how often painting really took
        // place.
        void Draw(Model m)
        {
            painted.Add(TranslationManager.SignText("Settings"));
            m.Post(Palette.Navy, 0f, 0f, 0f, 1f, 1f, 1f);
        }

        var sign = new Prop(Draw);
        var street = new AreaSet(new Bounds(Vector3.Zero, Vector3.One), new Area("Street", Draw));
        // The first round paints both in English, the second reuses the finished models, and the
        // third paints both again in German. That makes four entries for six builds.
        foreach (string language in (string[])["localization_en", "localization_en", "localization_de"])
        {
            TranslationManager.Instance.switchTranslation(language);
            sign.Build(_game.World.KeptScene.Add("Sign"));
            street.BuildBelow(_game.World.KeptScene.Add("Street"));
        }

        Assert.Equal(["Settings", "Settings", "Einstellungen", "Einstellungen"], painted);
    }

    [Fact]
    public async Task Signs_painted_in_the_background_are_in_the_language_chosen_last()
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation("localization_en");
        using var mayBegin = new ManualResetEventSlim();
        // Painting happens on a background thread while the test reads, hence a queue that allows
        // both at once.
        ConcurrentQueue<string> painted = [];
        // This painter waits until mayBegin is set, which holds up the background work while the
        // language is changed.
        var before = new AreaSet(new Bounds(Vector3.Zero, Vector3.One), new Area("Before", _ => mayBegin.Wait()));
        var street = new AreaSet(new Bounds(Vector3.Zero, Vector3.One), new Area("Street", _ => painted.Enqueue(TranslationManager.SignText("Settings"))));
        before.PrepareInBackground();
        street.PrepareInBackground();
        texts.switchTranslation("localization_de");
        mayBegin.Set();
        // The background has to have painted once before the language changes again. Otherwise the
        // build below might be the first painting and would prove nothing about an outdated one.
        Assert.True(SpinWait.SpinUntil(() => !painted.IsEmpty, TimeSpan.FromSeconds(20)));
        texts.switchTranslation("localization_en");
        street.BuildBelow(_game.World.KeptScene.Add("Street"));
        // The street prepared in the background does not belong to English any more, so building
        // it must paint it anew, and the last entry has to be English.
        Assert.Equal("Settings", painted.Last());

        // Watches from another thread for the moment SignLanguage turns German. The sign must be
        // German from that moment on, so the language may be announced only after its texts are in
        // place. The test is in English when this starts, or the loop would end at once.
        var sign = Task.Run(static () =>
        {
            while (TranslationManager.SignLanguage != "localization_de")
            {
                Thread.Yield();
            }

            return TranslationManager.SignText("Settings");
        });
        texts.switchTranslation("localization_de");
        Assert.Equal("Einstellungen", await sign);
    }

    /// <summary>A missing text needs a line in the folder of each language.</summary>
    [Fact]
    public void Every_text_in_the_games_code_is_translated()
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation("localization_ja");
        // A text that comes back unchanged has no translation. Japanese suits this check because a
        // translated text will hardly equal the English one. The texts are read from the source
        // files next to this test's own, so the sources must be present where the test runs.
        string[] missing = [.. ShownTexts().Where(t => texts.Translate(t) == t).Distinct()];
        Assert.True(missing.Length == 0, string.Join('\n', missing));
        // Steps without a letter, such as mere dots, are the same in every language and are passed
        // over.
        Assert.Empty(DialogueManager.Instance.Conversations.SelectMany(static c => c.Steps)
            .Select(static s => s.Text).Where(t => t.Any(char.IsLetter) && texts.Translate(t) == t).Distinct());
    }

    [Fact]
    public void Lists_to_choose_from_are_in_every_language()
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation("localization_ja");
        string[] tables = ["poses", "styles", "animals"];
        // For poses, styles and animals both the group names and the options are checked, for
        // equipment only the options. Captions of photo spots are added to the same list.
        Assert.Empty(tables.SelectMany(static t => ActionOption.Groups(t).Concat(ActionOption.Groups(t).SelectMany(g => ActionOption.Read(t, g)).Select(static o => o.Text)))
            .Concat(ActionOption.Groups("equipment").SelectMany(static g => ActionOption.Read("equipment", g)).Select(static o => o.Text))
            .Concat(PhotoSpot.All.Select(static s => s.Caption)).Where(t => texts.Translate(t) == t).Distinct());
    }

    [Fact]
    public void Quests_are_told_in_every_language()
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation("localization_ja");
        // Empty texts are left out, since they would come back unchanged and be taken for missing.
        Assert.Empty(QuestManager.Instance.Quests.SelectMany(static q => (string[])[q.questNameDisplay, q.Description, q.DoneText, .. q.Steps])
            .Where(t => t.Length > 0 && texts.Translate(t) == t).Distinct());
    }

    [Fact]
    public void Mysteries_are_told_in_every_language()
    {
        var texts = TranslationManager.Instance;
        texts.switchTranslation("localization_ja");
        // Gathers the words of the mysteries into one list: days, opening lines, quests,
        // objectives with their slots and actions, the cast and the story kinds. For a person the
        // name is replaced by an empty text, so names of people need no translation.
        var told = StoryText.Days.SelectMany(static d => (string[])
        [
            d.Title, d.Name,
            .. d.OpeningLines.Select(static l => l.text),
            .. d.Quests.SelectMany(static q => (string[])[q.name, q.quest_description]),
            .. d.Objectives.Values.SelectMany(static o => StoryKinds.Lines(o).Select(static l => l.text).Append(o is QVRJSONStoryModeChapterNPC ? "" : o.name)),
            .. d.Objectives.Values.OfType<QVRJSONStoryModeItem>()
                .SelectMany(static i => i.slots.Select(static s => s.name)
                    .Concat(i.actions.SelectMany(static a => (string[])[a.name, a.lockedByName])).Append(i.location)),
        ]).Concat(MysteryCast.All.Select(static p => p.Description)).Concat(StoryKinds.All.Values.Select(static k => k.Tells));
        // Asking for a small letter drops those empty texts, and also texts made up of capitals,
        // digits or signs alone.
        Assert.Empty(told.Where(t => t.Any(char.IsLower) && texts.Translate(t) == t).Distinct());
    }

    /// <summary>The texts that the code shows to players, with 7 in place of each inserted value.</summary>
    private static IEnumerable<string> ShownTexts([CallerFilePath] string here = "") =>
        new[] { "Game", "Stage", "Engine" }
            .SelectMany(part => Directory.EnumerateFiles(Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Kobura." + part), "*.cs", SearchOption.AllDirectories))
            .Where(static f => !Regex.IsMatch(f, "[/\\\\](obj|bin)[/\\\\]|Gallery|Example|PadKeyboard"))
            .SelectMany(static f => TextCalls().Matches(File.ReadAllText(f)))
            .Select(static m => Regex.Replace(m.Groups[1].Value.Replace("\\\"", "\""), "{[^{}]*}", "7"))
            .Where(static t => Regex.IsMatch(t, "[A-Z]?[a-z]{2}") && !t.Contains('\\'));

    /// <summary>
    /// Finds calls that show a text, and captures the text if it begins with a capital and is
    /// followed by a comma or a closing bracket. A text joined to another with + is therefore not
    /// found. Label($"Ready in {time} s") gives "Ready in {time} s", which ShownTexts turns into
    /// "Ready in 7 s", so that it can match an entry with "{}". A new method that shows texts has
    /// to be added to this list, or its texts go unchecked.
    /// </summary>
    [GeneratedRegex("(?:Notice|Label|Button|AddHeading|AddSwitch|AddSlider|AddChoice|Ask|Tell|instentiateTextWithMotion2D)\\(\\s*\\$?\"([A-Z](?:[^\"\\\\]|\\\\.)*)\"[,)]")]
    private static partial Regex TextCalls();

    [Fact]
    public void No_language_has_keys_that_english_lacks()
    {
        string[] Keys(string language) => [.. BuiltIn.ReadText($"translations/{language}.txt")!.Split('\n')
            .Where(static l => l.Contains(" = ") && l[0] != '#').Select(static l => l.Split(" = ")[0])];
        // Only this direction is checked: a key that exists in English but not in another language
        // does not fail here.
        Assert.All(TranslationManager.Languages, language => Assert.Empty(Keys(language).Except(Keys("localization_en"))));
    }
}
