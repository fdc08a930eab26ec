/*
 * Splits tagged text into pieces that each have one style. Read looks for brackets and hands what
 * is between them to Apply, which handles closing tags and icons and asks Change for the style of
 * an opening tag. The stack holds each open tag with the style from before it, so a closing tag
 * only has to take that style back. What Apply refuses stays in the text, because the start of the
 * unwritten part isn't moved.
 */
using System.Globalization;

namespace Kobura.Engine;

/// <summary>
/// Text with tags such as <c>&lt;b&gt;</c>, which last until their closing tag, and with icons such as <c>&lt;icon=coin&gt;</c>. Other text in angle
/// brackets stays as it is written. The server's check of what players write has to read tags in the same way.
/// </summary>
public static class RichText
{
    public readonly record struct Piece(string Text, TextStyle Style, string? Icon = null);

    public static IReadOnlyList<Piece> Read(string text, TextStyle style)
    {
        var pieces = new List<Piece>();
        var outer = new Stack<(string Tag, TextStyle Style)>();
        int from = 0;
        for (int open = text.IndexOf('<'); open >= 0; open = text.IndexOf('<', open + 1))
        {
            int close = text.AsSpan(open + 1).IndexOfAny('<', '>') + open + 1;
            // IndexOfAny gives -1 if no bracket follows, which makes close equal to open. No later
            // tag can be complete then.
            if (close == open)
            {
                break;
            }

            // Another opening bracket comes first, so this one is plain text. In "a < b <i>" the
            // search goes on at the second bracket.
            if (text[close] == '<')
            {
                continue;
            }

            string tag = text[(open + 1)..close];
            // Apply changes the style, but the text in front of the tag still needs the old one.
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

    /// <summary>
    /// Icons vanish here, because their pieces have an empty text.
    /// </summary>
    public static string Plain(string text) => string.Concat(Read(text, default).Select(static p => p.Text));

    private static bool Apply(string tag, ref TextStyle style, Stack<(string Tag, TextStyle Style)> outer, out string? icon)
    {
        icon = null;
        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals];
        string value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"');
        if (name.StartsWith('/'))
        {
            // Only the innermost open tag can be closed. In "<b><i>x</b>" the last tag stays as
            // text, since "i" is on top of the stack.
            if (!outer.TryPeek(out var top) || top.Tag != name[1..])
            {
                return false;
            }

            style = outer.Pop().Style;
            return true;
        }

        // An icon changes no style and isn't put on the stack, so it has no closing tag. "sprite
        // index=3" gives the icon "sprite-3".
        if (value.Length > 0 && name is "icon" or "sprite index")
        {
            icon = name == "icon" ? value : "sprite-" + value;
            return true;
        }

        if (Change(name, value, style) is not { } changed)
        {
            return false;
        }

        outer.Push((name, style));
        style = changed;
        return true;
    }

    /// <summary>
    /// Null means that the tag is unknown or its value is unfit, and Read then leaves the tag in
    /// the text. Size and rise both come from the size before the tag: "sup" in text of size 20
    /// gives size 13 and rise 7.6.
    /// </summary>
    private static TextStyle? Change(string name, string value, TextStyle style) => name switch
    {
        "b" => style with { Bold = true },
        "i" => style with { Slanted = true },
        "u" => style with { Underlined = true },
        "s" => style with { Struck = true },
        // Applied only once, or nested letters would become too small to read.
        "sup" when style.Rise == 0f => style with { Size = style.Size * 0.65f, Rise = style.Size * 0.38f },
        "sub" when style.Rise == 0f => style with { Size = style.Size * 0.65f, Rise = style.Size * -0.14f },
        "color" when ColorNames.TryRead(value, out var color) => style with { Color = color },
        "mark" when ColorNames.TryRead(value, out var color) => style with { MarkerColor = color },
        "size" when Number(value) is > 0f and < 400f and var size => style with { Size = size },
        "rotate" when Number(value) is { } turn => style with { Turn = turn },
        "align" when value is "left" or "center" or "right" =>
            style with { Align = value == "left" ? Align.Start : value == "center" ? Align.Center : Align.End },
        _ => null,
    };

    private static float? Number(string value) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;
}
