using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// Text with tags: <c>&lt;color=#RRGGBB&gt;</c>, <c>&lt;size=20&gt;</c>, <c>&lt;b&gt;</c>, each ended by its closing tag, and
/// <c>&lt;icon=star&gt;</c>. Anything else in angle brackets stays as it is written.
/// </summary>
public static class RichText
{
    /// <summary>A stretch of text in one style, or one icon.</summary>
    public readonly record struct Piece(string Text, TextStyle Style, string? Icon = null);

    public static IReadOnlyList<Piece> Read(string text, TextStyle style)
    {
        var pieces = new List<Piece>();
        var outer = new Stack<(string Tag, TextStyle Style)>();
        int from = 0;
        for (int open = text.IndexOf('<'); open >= 0; open = text.IndexOf('<', open + 1))
        {
            int close = text.IndexOf('>', open);
            if (close < 0)
            {
                break;
            }

            string tag = text[(open + 1)..close];
            var before = style;
            if (!Apply(tag, ref style, outer, out string? icon))
            {
                continue;
            }

            Add(text[from..open], before);
            if (icon is not null)
            {
                pieces.Add(new Piece("", style, icon));
            }

            from = close + 1;
            open = close;
        }

        Add(text[from..], style);
        return pieces;

        void Add(string part, TextStyle its)
        {
            if (part.Length > 0)
            {
                pieces.Add(new Piece(part, its));
            }
        }
    }

    /// <summary>Makes player-written text harmless: its tags show as text.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200B", StringComparison.Ordinal);

    /// <summary>The text without its tags.</summary>
    public static string Plain(string text) => string.Concat(Read(text, default).Select(static p => p.Text));

    private static bool Apply(string tag, ref TextStyle style, Stack<(string Tag, TextStyle Style)> outer, out string? icon)
    {
        icon = null;
        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals];
        string value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"');
        if (name.StartsWith('/'))
        {
            if (!outer.TryPeek(out var top) || top.Tag != name[1..])
            {
                return false;
            }

            style = outer.Pop().Style;
            return true;
        }

        var old = style;
        switch (name)
        {
            case "b":
                style = style with { Bold = true };
                break;
            case "color" when Color.TryFromHex(value, out var color):
                style = style with { Color = color };
                break;
            case "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) && size is > 0f and < 400f:
                style = style with { Size = size };
                break;
            case "icon" when value.Length > 0:
                icon = value;
                return true;
            default:
                return false;
        }

        outer.Push((name, old));
        return true;
    }
}
