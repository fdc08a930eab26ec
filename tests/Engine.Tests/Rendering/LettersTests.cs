/*
 * Checks that the glyph atlas has room for thousands of letters and that letters without a font
 * still show something.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class LettersTests
{
    [Fact]
    public void Thousands_of_letters_fit_into_the_atlas_at_once()
    {
        var (fonts, atlas) = (new Fonts(), new GlyphAtlas());
        // Covers U+3000 to U+9FFF. Distinct is needed because several characters can share one
        // glyph.
        var letters = Enumerable.Range(0x3000, 0x7000).Select(c => fonts.Find(c, bold: false)).Distinct().ToArray();
        // Guards the test itself: with few glyphs the atlas would prove nothing.
        Assert.InRange(letters.Length, 2000, int.MaxValue);
        Array.ForEach(letters, l => atlas.Glyph(l));
        Assert.Equal(0, atlas.Generation);
    }

    [Theory]
    [InlineData("龠", true)]
    [InlineData("\U0001F600", true)]
    [InlineData("\u2003", false)]
    public void Letters_that_no_font_has_are_still_visible(string letter, bool isSeen)
    {
        var glyph = new Fonts().Find(char.ConvertToUtf32(letter, 0), bold: true);
        Assert.Equal(isSeen, new GlyphAtlas().Glyph(glyph) is not null);
    }
}
