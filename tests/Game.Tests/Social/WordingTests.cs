using Kobura.Engine;
using Kobura.Server.Accounts;
using Kobura.Server.Social;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class WordingTests
{
    /// <summary>Of all that can be written with tags, in full or in parts.</summary>
    private const int Tried = 5000;

    private static readonly string[] Parts =
    [
        "<", "<", ">", "b", "/b", "=", "x", " ", "<b>", "</b>", "<sup>", "</sup>", "<color=red>", "</color>", "<mark=red>", "<align=left>", "<rotate=30>",
        "b>", "size=0.01>", "/size>", "color=red>", "icon=star>", "fu", "ck", "fu", "ck", "\u200B",
    ];

    private readonly Wording _wording = new();

    [Fact]
    public void Foreign_letters_that_are_drawn_like_usual_ones_are_read_like_them()
    {
        using var world = new World();
        var fonts = world.Interface.Fonts;
        var usual = Enumerable.Range('A', 26).Concat(Enumerable.Range('a', 26)).ToLookup(Drawn);
        var foreign = Enumerable.Range(0x80, 0x2F80).Where(c => fonts.Find(c, bold: false) != fonts.Find(Fonts.Missing, bold: false) && usual.Contains(Drawn(c)));
        Assert.All(foreign, c => Assert.Contains(Key(c), usual[Drawn(c)].Select(Key)));

        string Drawn(int c) => fonts.Find(c, bold: false) is var found ? string.Join(' ', found.Face.OutlineOf(found.Glyph).Pieces) : "";

        static string Key(int c) => Names.Read(Wording.Latin($"{(char)c}"));
    }

    [Fact]
    public void No_row_of_blanks_makes_the_end_of_a_line_look_like_another_players() =>
        Assert.Single(_wording.Clean($"Hi!{string.Concat(Enumerable.Repeat("\u3000\uFE0F", 30))}Ann:I_cry", static _ => false), char.IsWhiteSpace);

    [Fact]
    public void The_server_reads_what_games_show()
    {
        var random = new Random(7);
        for (int i = 0; i < Tried; i++)
        {
            string text = string.Concat(random.GetItems(Parts, random.Next(3, 12))), clean = _wording.Soften(text, static _ => false);
            var shown = Read(clean);
            Assert.False(shown.Any(static p => p.Icon is not null || p.Style.Size is > 14f or < 9f), text);
            Assert.True(_wording.IsBad(clean) || !string.Concat(shown.Select(static p => p.Text)).Replace("\u200B", "").Contains("fuck"), text);

            // No player signs a line for another one there.
            Assert.All(Read(Wording.WithColorsWritten(clean)), piece => Assert.True(piece.Style == new TextStyle(14f), text));
        }

        static IReadOnlyList<RichText.Piece> Read(string text) => RichText.Read(text, new TextStyle(14f));
    }
}
