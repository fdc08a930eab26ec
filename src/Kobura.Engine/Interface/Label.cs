/*
 * Lays out and paints a text, keeping one TextLayout between measuring and painting. Both go
 * through LayOut, which translates the text, shrinks it if allowed, breaks it into lines and lets
 * BalanceLines even them out. Properties that affect the layout are set through Change, which
 * drops the kept one. Changes from outside, such as another language, style or width, are found in
 * LayOut by comparison.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Label : Widget
{
    private TextLayout? _layout;
    private float _layoutWidth;
    private Style? _layoutStyle;
    private string _shownText = "";

    public Label()
    {
    }

    public Label(string text, string role = Roles.Text)
    {
        Text = text;
        Role = role;
    }

    public string Text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>Whether the text stays untranslated, as names and players' own texts do.</summary>
    public bool Verbatim { get; set => Change(ref field, value); }

    public bool Rich { get; set => Change(ref field, value); }

    public bool Wrap { get; set => Change(ref field, value); } = true;

    public int MostLines { get; set => Change(ref field, value); } = int.MaxValue;

    /// <summary>
    /// Only repaints, because the layout always holds the whole text. Lines therefore keep their
    /// places while letters appear one by one.
    /// </summary>
    public int VisibleLetters
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Repaint();
            }
        }
    } = int.MaxValue;

    public Align TextAlign { get; set => Change(ref field, value); }

    /// <summary>Null takes the colour of the text around it.</summary>
    public Color? Color { get; set => Change(ref field, value); }

    public Color? OutlineColor { get; set => Change(ref field, value); }

    public float? TextSize { get; set => Change(ref field, value); }

    public bool? Bold { get; set => Change(ref field, value); }

    /// <summary>
    /// The smallest share of the text size that shrinking may reach. At 1 the text isn't shrunk.
    /// </summary>
    public float LeastTextScale { get; set => Change(ref field, value); } = 1f;

    /// <summary>
    /// Tells about the layout kept last, so it is false before the first one and after a change
    /// until the text is laid out again.
    /// </summary>
    public bool IsCut => _layout?.IsCut == true;

    protected override string DefaultRole => Roles.Text;

    protected override Vector2 MeasureContent(Vector2 room) => LayOut(room.X)?.Size ?? new Vector2(0f, 0f);

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        var inner = Area.Inside(Inset);
        if (LayOut(inner.Width) is not { } layout)
        {
            return;
        }

        float x = TextAlign switch
        {
            Align.Center => (inner.Width - layout.Size.X) / 2f,
            Align.End => inner.Width - layout.Size.X,
            _ => 0f,
        };

        // Text is centred in a bar or pill, but begins at the top of a large field.
        float free = MathF.Max(0f, inner.Height - layout.Size.Y);
        float y = free < layout.Lines[0].Height * 1.5f ? free / 2f : 0f;
        painter.Text(layout, new Vector2(inner.X + x, inner.Y + y), Color ?? Ink, OutlineColor, VisibleLetters);
    }

    /// <summary>
    /// Evens out a text whose last line is very short by laying it out again at smaller widths.
    /// Lines of 300 and 40 have a mean of 170, so the search begins at 178.5 and grows by 17 until
    /// two lines are enough again.
    /// </summary>
    private TextLayout BalanceLines(TextLayout layout, IReadOnlyList<RichText.Piece> pieces, Fonts fonts)
    {
        const float ShortLineShare = 0.2f;
        int lines = layout.Lines.Count;
        // Rich texts, single lines, long paragraphs and texts with their own line breaks keep the
        // layout they have.
        if (Rich || lines is < 2 or > 3 || layout.Lines[^1].Width > layout.Size.X * ShortLineShare || _shownText.Contains('\n'))
        {
            return layout;
        }

        // Whole words don't fill lines of exactly this width, so the width grows until the lines hold the text.
        float share = layout.Lines.Sum(static l => l.Width) / lines;
        TextLayout? first = null;
        for (float width = share * 1.05f; width < layout.Size.X; width += share * 0.1f)
        {
            // The number of lines is unlimited here, so a width that is too small shows up as
            // extra lines instead of cut text.
            var even = TextLayout.Create(fonts, pieces, width, int.MaxValue, TextAlign);
            if (even.Lines.Count == lines)
            {
                // The narrowest width that holds the text is kept as a fallback, used only if the
                // first layout divides a phrase too.
                first ??= even;
                if (!even.SplitsPhrases)
                {
                    return even;
                }
            }
        }

        // A short last line is better than a divided phrase.
        return layout.SplitsPhrases ? first ?? layout : layout;
    }

    private void Change<T>(ref T field, T value)
    {
        // Setting an equal value keeps the layout, so assigning the same text again costs no new
        // layout.
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _layout = null;
            InvalidateLayout();
        }
    }

    private TextLayout? LayOut(float width)
    {
        if (Text.Length == 0 || Interface is not { } host)
        {
            return null;
        }

        string said = Verbatim ? Text : Translate(Text);
        // The kept layout serves widths from its own text width up to the width it was made for.
        // Made for 300 with a text 180 wide, it is reused from 179.99 to 300, and Paint aligns it
        // anew. A wider room might need fewer lines. The 0.01 absorbs rounding when the measured
        // width comes back.
        if (_layout is null || _shownText != said || _layoutStyle != Style || width > _layoutWidth || width < _layout.Size.X - 0.01f)
        {
            _shownText = said;
            var style = new TextStyle(TextSize ?? Style.TextSize, Bold ?? Style.Bold);
            if (LeastTextScale < 1f)
            {
                style = Wrap ? ShrinkToLines(said, style, width, host.Fonts) : ShrinkToOneLine(said, style, width, host.Fonts);
            }

            var pieces = Pieces(said, style);
            _layout = BalanceLines(TextLayout.Create(host.Fonts, pieces, width, Wrap ? MostLines : 1, TextAlign), pieces, host.Fonts);
            _layoutWidth = width;
            _layoutStyle = Style;
        }

        return _layout;
    }

    private IReadOnlyList<RichText.Piece> Pieces(string said, TextStyle style) => Rich ? RichText.Read(said, style) : [new RichText.Piece(said, style)];

    private TextStyle ShrinkToOneLine(string said, TextStyle style, float width, Fonts fonts)
    {
        float whole = TextLayout.Create(fonts, Pieces(said, style), float.MaxValue, 1).Size.X;
        // Scales in one step, with 1% to spare for rounding. A text 200 wide in a room of 150 gets
        // 0.7425 of its size, or LeastTextScale if that is larger, and may then still be too wide.
        return whole > width ? style with { Size = style.Size * MathF.Max(LeastTextScale, 0.99f * width / whole) } : style;
    }

    private TextStyle ShrinkToLines(string said, TextStyle style, float width, Fonts fonts)
    {
        const float ShrinkFactor = 0.94f;
        var fitting = style;
        // Shrinks by 6% a step, and stops before a step would fall below the least size. From 20
        // with a scale of 0.7 the last size is about 14.7, because the next, 13.8, is under 14.
        // The result may therefore still not fit.
        while (!Fits() && fitting.Size * ShrinkFactor >= style.Size * LeastTextScale)
        {
            fitting = fitting with { Size = fitting.Size * ShrinkFactor };
        }

        return fitting;

        // Words stay whole, except in East Asian scripts.
        bool Fits() => TextLayout.Create(fonts, [new RichText.Piece(said, fitting)], width).Lines.Count <= MostLines
            && said.Split(' ').All(word => TextLayout.Create(fonts, [new RichText.Piece(word, fitting)], float.MaxValue).Size.X <= width || word.Any(static c => c > '\u3000'));
    }
}
