using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// The faces that text is set in: a normal and a bold one. A character that the bold face lacks is taken from the normal one and thickened. The
/// files are read when text is first measured.
/// </summary>
public sealed class Fonts
{
    /// <summary>Width of the rim around outlined text, as a part of the text's size.</summary>
    internal const float Rim = 0.075f;

    /// <summary>Width that a normal character gains on all sides to match bold ones, as a part of the text's size.</summary>
    public const float Thickening = 0.02f;

    /// <summary>Character that replaces one that no font has, as in print.</summary>
    public const char Missing = '〓';

    private readonly Lazy<FontFile> _normal = new(static () => Read("KoburaRound-Medium.ttf"));
    private readonly Lazy<FontFile> _bold = new(static () => Read("KoburaRound-ExtraBold.ttf"));

    /// <summary>Height of a line as a part of the text's size.</summary>
    public float LineHeight => 1.32f;

    /// <summary>Distance of the base line from the top of a line, as a part of the text's size.</summary>
    public float BaseLine => 1.0f;

    /// <summary>The font and glyph for a character. A visible character that no font has shows <see cref="Missing"/>.</summary>
    public GlyphKey Find(int character, bool bold)
    {
        if (bold && _bold.Value.Glyph(character) is var strong and not 0)
        {
            return new GlyphKey(_bold.Value, strong, Thick: false);
        }

        int usual = _normal.Value.Glyph(character);
        return new GlyphKey(_normal.Value, usual == 0 && !IsBlank(character) ? _normal.Value.Glyph(Missing) : usual, Thick: bold);
    }

    public float Measure(string text, float size, bool bold = false)
    {
        float width = 0f;
        GlyphKey last = default;
        foreach (var rune in text.EnumerateRunes())
        {
            var glyph = Find(rune.Value, bold);
            width += glyph.Advance + glyph.KerningAfter(last);
            last = glyph;
        }

        return width * size;
    }

    /// <summary>Whether the character only selects a variant of the character before it.</summary>
    internal static bool IsVariant(int character) => character is >= 0xFE00 and <= 0xFE0F;

    private static bool IsBlank(int character) => IsVariant(character) || (character <= char.MaxValue && (char.IsWhiteSpace((char)character)
        || char.GetUnicodeCategory((char)character) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse));

    /// <summary>Reads a font directly from the program's file, which stays in memory anyway.</summary>
    private static unsafe FontFile Read(string name)
    {
        using var stream = (UnmanagedMemoryStream?)typeof(Fonts).Assembly.GetManifestResourceStream(name)
            ?? throw new InvalidOperationException($"The font {name} is missing");
        return new FontFile(stream.PositionPointer, (int)stream.Length);
    }
}
