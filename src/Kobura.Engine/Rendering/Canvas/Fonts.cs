/*
 * Chooses a glyph for each character from two fonts built into the assembly and measures text from
 * the glyphs chosen. Find asks the bold face first and falls back to the normal one, and Measure
 * goes through Find for each rune, so a width includes replaced and borrowed glyphs. Each face is
 * read on its first use and then kept.
 */
using System.Globalization;

namespace Kobura.Engine;

/// <summary>A character that the bold face lacks is taken from the normal one and thickened.</summary>
public sealed class Fonts
{
    internal const float RimShare = 0.075f;

    public const float ThickeningShare = 0.02f;

    public const char ReplacementCharacter = '〓';

    private readonly Lazy<FontFile> _normal = new(static () => Read("KoburaRound-Medium.ttf"));
    private readonly Lazy<FontFile> _bold = new(static () => Read("KoburaRound-ExtraBold.ttf"));

    public float LineHeight => 1.32f;

    /// <summary>Distance from the top of a line, relative to the text's size.</summary>
    public float BaseLine => 1.0f;

    public GlyphKey Find(int character, bool bold)
    {
        // Glyph 0 stands for a character the face lacks, so it leads on to the normal face.
        if (bold && _bold.Value.Glyph(character) is var strong and not 0)
        {
            return new GlyphKey(_bold.Value, strong, Thick: false);
        }

        int usual = _normal.Value.Glyph(character);
        // Blank characters keep glyph 0, so a variation selector such as U+FE0F doesn't show up as
        // the replacement character.
        return new GlyphKey(_normal.Value, usual == 0 && !IsBlank(character) ? _normal.Value.Glyph(ReplacementCharacter) : usual, Thick: bold);
    }

    public float Measure(string text, float size, bool bold = false)
    {
        float width = 0f;
        GlyphKey last = default;
        foreach (var rune in text.EnumerateRunes())
        {
            var glyph = Find(rune.Value, bold);
            // The first glyph meets a default key whose face differs from its own, so it gets no
            // kerning. The same holds where bold and normal faces meet.
            width += glyph.Advance + glyph.KerningAfter(last);
            last = glyph;
        }

        return width * size;
    }

    internal static bool IsVariationSelector(int character) => character is >= 0xFE00 and <= 0xFE0F;

    /// <summary>
    /// The range check comes before the casts to char, so characters above U+FFFF count as not
    /// blank.
    /// </summary>
    private static bool IsBlank(int character) => IsVariationSelector(character) || (character <= char.MaxValue && (char.IsWhiteSpace((char)character)
        || char.GetUnicodeCategory((char)character) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse));

    // The program's file stays in memory anyway, so the font is read in place.
    private static unsafe FontFile Read(string name)
    {
        using var stream = (UnmanagedMemoryStream?)typeof(Fonts).Assembly.GetManifestResourceStream(name)
            ?? throw new InvalidOperationException($"The font {name} is missing");
        return new FontFile(stream.PositionPointer, (int)stream.Length);
    }
}
