/*
 * Tests the word filter from two sides: random markup must not smuggle a bad word, an icon or an
 * extreme text size past it, and the texts shipped with the game must pass unchanged. The first
 * test softens a text and reads the result with RichText, the reader that yields the shown pieces,
 * then compares that with what HasBadWord says of the same string.
 */
using Kobura.Engine;
using Kobura.Server.Social;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class WordingTests
{
    private const int RandomTexts = 5000;

    private static readonly string[] Parts =
    [
        "<", "<", ">", "b", "/b", "=", "x", " ", "<b>", "</b>", "<sup>", "</sup>", "<color=red>", "</color>", "<mark=red>", "<align=left>", "<rotate=30>",
        "b>", "size=0.01>", "/size>", "color=red>", "icon=star>", "fu", "ck", "fu", "ck", "\u200B",
    ];

    private readonly Wording _wording = new();

    [Fact]
    public void The_servers_word_check_reads_the_text_that_games_show()
    {
        // The fixed seed repeats the same texts on each run, so a failure can be reproduced.
        var random = new Random(7);
        for (int i = 0; i < RandomTexts; i++)
        {
            // Joins 3 to 11 parts, as the upper bound of Next is exclusive.
            string text = string.Concat(random.GetItems(Parts, random.Next(3, 12))), clean = _wording.Soften(text, static _ => false);
            var shown = Read(clean);
            Assert.False(shown.Any(static p => p.Icon is not null || p.Style.Size is > 14f or < 9f), text);
            Assert.True(_wording.HasBadWord(clean) || !string.Concat(shown.Select(static p => p.Text)).Replace("\u200B", "").Contains("fuck"), text);
        }

        static IReadOnlyList<RichText.Piece> Read(string text) => RichText.Read(text, new TextStyle(14f));
    }

    [Fact]
    public void The_games_own_texts_are_neither_refused_nor_starred()
    {
        string content = Path.Combine(AppContext.BaseDirectory, "content");
        string[] texts =
        [
            .. ((string[])["translations", "dialogues", "quests", "mysteries", "texts"]).Select(folder => Path.Combine(content, folder)).Where(Directory.Exists)
                .SelectMany(static folder => Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories))
                .SelectMany(File.ReadLines).SelectMany(static line => line.Split(" = ")).Distinct(),
        ];
        // Missing folders are skipped above, so without this count the next check could pass on no
        // texts.
        Assert.InRange(texts.Length, 30_000, int.MaxValue);
        // Stars are counted before and after because a text may contain its own.
        Assert.Empty(texts.AsParallel().Where(text => _wording.ReasonToRefuse(text) is not null || _wording.Soften(text, static _ => false).Count('*') != text.Count('*')));
    }
}
