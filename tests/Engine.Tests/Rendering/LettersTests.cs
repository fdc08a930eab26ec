using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class LettersTests
{
    [Fact]
    public void However_many_letters_others_write_none_is_made_twice()
    {
        var (fonts, atlas) = (new Fonts(), new GlyphAtlas());
        var letters = Enumerable.Range(0x3000, 0x7000).Select(c => fonts.Find(c, bold: false)).Distinct().ToArray();
        Assert.InRange(letters.Length, 2000, int.MaxValue);
        Array.ForEach(letters, l => atlas.Glyph(l));
        Assert.Equal(0, atlas.Generation);
    }

    [Theory]
    [InlineData("龠", true)]
    [InlineData("\U0001F600", true)]
    [InlineData("\u2003", false)]
    public void What_no_font_has_is_seen_all_the_same(string letter, bool isSeen)
    {
        var glyph = new Fonts().Find(char.ConvertToUtf32(letter, 0), bold: true);
        Assert.Equal(isSeen, new GlyphAtlas().Glyph(glyph) is not null);
    }
}
