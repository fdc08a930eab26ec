/*
 * Lays out and paints the text of the field and turns pointer positions into text indices. Lay
 * caches one TextLayout, which painting, hit tests and moves between lines share; Relayout drops
 * it and must run after a change to what it was built from. Paint updates _scroll to keep the
 * caret in view, and IndexAt adds the same scroll back, so both must use the same origin.
 */
using System.Numerics;

namespace Kobura.Engine;

public partial class TextField
{
    private TextLayout? _layout;
    private float _layoutWidth;
    /// <summary>
    /// How far the text is moved left and up; only one axis is in use, depending on Multiline.
    /// </summary>
    private Vector2 _scroll;

    private Rect Inner => Area.Inside(Inset);

    protected override bool ClipsChildren => true;

    protected internal override void OnPointerDown(Vector2 at)
    {
        int index = IndexAt(at);
        Select(index, index);
    }

    /// <summary>
    /// Keeps _anchor as one end of the selection and moves the other to the pointer.
    /// </summary>
    protected internal override void OnPointerDrag(Vector2 at, Vector2 by) => Select(_anchor, IndexAt(at));

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float line = Style.TextSize * 1.32f;
        // A field of several lines grows with its text from a minimum of three lines. Without an
        // interface there is no layout, and one line is assumed.
        float height = Multiline && Lay(room.X) is { } layout ? MathF.Max(layout.Size.Y, line * 3f) : line;
        return new Vector2(MathF.Min(room.X, 220f), height);
    }

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        var inner = Inner;
        // The margin keeps the caret visible at the edge, where it starts half a unit outside.
        painter.PushClip(inner.Grown(2f));
        var ink = style.TextColor ?? Ink;
        if (_text.Length == 0)
        {
            var place = Multiline ? inner with { Height = style.TextSize * 1.32f } : inner;
            painter.Text(Translate(Hint), place, ShrunkToFit(Translate(Hint), place.Width, style), ink.WithAlpha(0.5f), Align.Start);
        }

        if (Lay(inner.Width) is { } layout)
        {
            var (caret, height) = layout.Caret(_caret);
            // An empty layout may report no height, and the caret would vanish.
            height = height <= 0f ? style.TextSize * 1.32f : height;
            // Must come before origin, which uses the scroll that this sets.
            KeepInView(caret, height, inner);
            var origin = new Vector2(inner.X, Top(inner, layout)) - _scroll;
            PaintSelection(painter, layout, origin, style);
            painter.Text(layout, origin, ink);
            if (IsWrittenInto && painter.IsCaretVisible())
            {
                painter.Fill(new Rect(origin.X + caret.X - 0.5f, origin.Y + caret.Y + 2f, 2f, height - 4f), style.Accent, 1f);
            }
        }

        painter.PopClip();
    }

    private void PaintSelection(Painter painter, TextLayout layout, Vector2 origin, Style style)
    {
        if (SelectionStart == SelectionEnd)
        {
            return;
        }

        foreach (var line in layout.Lines)
        {
            float left = float.MaxValue;
            float right = float.MinValue;
            for (int i = line.Start; i < line.End; i++)
            {
                var mark = layout.Marks[i];
                // Compares the mark's index into the text, not its position in Marks.
                if (mark.Index >= SelectionStart && mark.Index < SelectionEnd)
                {
                    left = MathF.Min(left, mark.At.X);
                    right = MathF.Max(right, mark.At.X + mark.Advance);
                }
            }

            // A line without selected marks keeps its start values, with right below left, and
            // paints nothing.
            if (right > left)
            {
                painter.Fill(new Rect(origin.X + left, origin.Y + line.Top, right - left, line.Height), style.Accent.WithAlpha(0.28f), 4f);
            }
        }
    }

    private void KeepInView(Vector2 caret, float height, Rect inner)
    {
        // Scrolls only as far as needed. In a field 200 wide, a caret at 250 moves the scroll from
        // 0 to 52; back at 100 it stays 52, and at 30 it becomes 30. The 2 is the caret's width.
        _scroll.X = Multiline ? 0f : Math.Clamp(_scroll.X, MathF.Max(0f, caret.X - inner.Width + 2f), MathF.Max(0f, caret.X));
        _scroll.Y = Multiline ? Math.Clamp(_scroll.Y, MathF.Max(0f, caret.Y + height - inner.Height), MathF.Max(0f, caret.Y)) : 0f;
    }

    private float Top(Rect inner, TextLayout layout) =>
        Multiline ? inner.Y : inner.Y + ((inner.Height - (layout.Size.Y > 0f ? layout.Size.Y : Style.TextSize * 1.32f)) / 2f);

    private int IndexAt(Vector2 at) => Lay(Inner.Width) is { } layout
        ? layout.IndexAt(at - new Vector2(Inner.X, Top(Inner, layout)) + _scroll)
        : _text.Length;

    private int LineAway(int lines)
    {
        if (Lay(Inner.Width) is not { } layout)
        {
            return _caret;
        }

        var (at, height) = layout.Caret(_caret);
        float y = at.Y + (height * (lines + 0.5f));
        return y < 0f ? 0 : y > layout.Size.Y ? _text.Length : layout.IndexAt(new Vector2(at.X, y));
    }

    private void Relayout()
    {
        _layout = null;
        if (Multiline)
        {
            // The height depends on the text only here; a single line keeps its size and just
            // needs painting.
            InvalidateLayout();
        }
        else
        {
            Repaint();
        }
    }

    private TextLayout? Lay(float width)
    {
        if (Interface is not { } host)
        {
            return null;
        }

        // A single line never wraps. Infinity equals itself, so the cache also holds for it.
        width = Multiline ? width : float.PositiveInfinity;
        if (_layout is null || _layoutWidth != width)
        {
            // One dot per character keeps the indices of the layout and of _text the same.
            string shown = Password ? new string('•', _text.Length) : _text;
            _layout = TextLayout.Create(host.Fonts, Pieces(shown, new TextStyle(Style.TextSize, Style.Bold)), width);
            _layoutWidth = width;
        }

        return _layout;
    }

    private List<RichText.Piece> Pieces(string shown, TextStyle style)
    {
        var pieces = new List<RichText.Piece>();
        int from = 0;
        for (int i = 0; i < shown.Length; i++)
        {
            // Cuts the text around each character that has an icon: "abXcd" with an icon for X
            // gives "ab", "X" and "cd". The character itself stays in its piece, so no index
            // shifts.
            if (IconOf?.Invoke(shown[i]) is { } icon)
            {
                pieces.Add(new(shown[from..i], style));
                pieces.Add(new(shown[i..(i + 1)], style, icon));
                from = i + 1;
            }
        }

        // Also runs for empty text, so there is at least one piece.
        pieces.Add(new(shown[from..], style));
        return pieces;
    }
}
