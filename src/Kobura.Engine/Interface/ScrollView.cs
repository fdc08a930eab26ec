/*
 * Shows content that may be longer than the view, down or sideways. Layout measures the children
 * with endless room along the scroll axis, stores the longest as ContentLength and shifts them by
 * the offset; painting clips them and adds the bar and a fade. Input and callers move the view
 * through Offset, which clamps against the lengths of the last layout. Methods that need current
 * lengths therefore run Layout first.
 */
using System.Numerics;

namespace Kobura.Engine;

public class ScrollView : Widget
{
    private protected const float ScrollBarGutter = 14f;

    private const float FadeHeight = 30f;

    private const float EndTolerance = 40f;

    private float _offset;

    public bool Sideways { get; set => Set(ref field, value); }

    public float Offset
    {
        get => _offset;
        set
        {
            // Content shorter than the view allows only 0.
            float to = Math.Clamp(value, 0f, MathF.Max(0f, ContentLength - ViewLength));
            if (to != _offset)
            {
                _offset = to;
                InvalidateLayout();
            }
        }
    }

    public float ContentLength { get; private protected set; }

    public float ScrollBarRoom => !Sideways && ContentLength > ViewLength + 0.5f ? ScrollBarGutter : 0f;

    /// <summary>
    /// True from 40 units before the end onwards, and also when all the content fits.
    /// </summary>
    public bool IsAtEnd => _offset >= ContentLength - ViewLength - EndTolerance;

    protected Rect Inner => Area.Inside(Inset);

    protected override bool ClipsChildren => true;

    protected internal override bool TakesPointer => true;

    private float ViewLength => Sideways ? Inner.Width : Inner.Height;

    private bool FadesOut => !Sideways && ViewLength >= 3f * FadeHeight;

    public void ScrollToTop() => Offset = 0f;

    public void ScrollToEnd()
    {
        // The setter clamps to ContentLength, so that must be current before the huge value is
        // set.
        Interface?.Layout();
        Offset = float.MaxValue;
    }

    /// <summary>Removes a widget from the content. If it was above the view, the widgets in view stay where they are.</summary>
    public void TakeOut(Widget gone)
    {
        Interface?.Layout();
        // Read before the removal, because the next layout may clamp _offset to the shorter
        // content.
        var (offset, before, isAbove) = (_offset, ContentLength, gone.Area.Bottom <= Inner.Y);
        gone.Remove();
        Interface?.Layout();
        // Moves back by what the content lost: at offset 300, a length that falls from 800 to 760
        // gives 260.
        Offset = isAbove ? offset - (before - ContentLength) : _offset;
    }

    protected internal override bool OnScroll(Vector2 by)
    {
        float before = _offset;
        // A sideways view also follows vertical scrolling when there is no horizontal part.
        Offset -= Sideways && by.X != 0f ? by.X : by.Y;
        return _offset != before;
    }

    protected internal override void Reveal(Rect area)
    {
        float before = Sideways ? Inner.X - area.X : Inner.Y - area.Y;
        // Leaves room for the fade, which would otherwise cover the end of the revealed area.
        float after = Sideways ? area.Right - Inner.Right : area.Bottom - Inner.Bottom + (FadesOut ? FadeHeight : 0f);
        if (before > 0f)
        {
            Offset -= before;
        }
        else if (after > 0f)
        {
            // Stops once the start of the area reaches the start of the view, so an area longer
            // than the view shows its beginning. In a view 200 high, an area from 150 to 400 moves
            // it by 150.
            Offset += MathF.Min(after, -before);
        }

        base.Reveal(area);
    }

    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Min(room, base.MeasureContent(Endless(room)));

    protected override void ArrangeContent(Rect inner)
    {
        ContentLength = Total(inner);
        if (ContentLength > (Sideways ? inner.Width : inner.Height) + 0.5f)
        {
            inner = Sideways ? inner with { Height = inner.Height - ScrollBarGutter } : inner with { Width = inner.Width - ScrollBarGutter };
            // The bar narrows the room, which can wrap text and change the length, so the content
            // is measured again.
            ContentLength = Total(inner);
        }

        // Writes the field, not Offset, whose setter would invalidate the layout that is being
        // made.
        _offset = Math.Clamp(_offset, 0f, MathF.Max(0f, ContentLength - (Sideways ? inner.Width : inner.Height)));
        var slot = Sideways
            ? new Rect(inner.X - _offset, inner.Y, MathF.Max(ContentLength, inner.Width), inner.Height)
            : new Rect(inner.X, inner.Y - _offset, inner.Width, MathF.Max(ContentLength, inner.Height));
        foreach (var child in Children)
        {
            child.Arrange(slot, Sideways ? Engine.Anchor.LeftEdge : Engine.Anchor.TopEdge);
        }
    }

    protected override void PaintChildren(Painter painter)
    {
        painter.PushClip(Area);
        base.PaintChildren(painter);
        if (ContentLength <= ViewLength + 0.5f)
        {
            painter.PopClip();
            return;
        }

        PaintEndFade(painter);
        painter.PopClip();

        // The bar's share of the view equals the view's share of the content, but at least 24
        // units. A view of 200 over 800 gives a bar of 50, which starts at 75 when the offset is
        // 300.
        float bar = MathF.Max(24f, ViewLength * ViewLength / ContentLength);
        float from = (ViewLength - bar) * _offset / (ContentLength - ViewLength);
        var place = Sideways
            ? new Rect(Inner.X + from, Area.Bottom - 6f, bar, 5f)
            : new Rect(Area.Right - 6f, Inner.Y + from, 5f, bar);
        painter.Fill(place, painter.Theme[Roles.ScrollBar].Fill, 2.5f);
    }

    private void PaintEndFade(Painter painter)
    {
        // The fade weakens over the last 30 units: with 15 left to scroll, part is 0.5.
        float part = Math.Clamp((ContentLength - ViewLength - _offset) / FadeHeight, 0f, 1f);
        if (part <= 0f || !FadesOut)
        {
            return;
        }

        var ground = painter.SurfaceColor;
        painter.Fill(new Rect(Area.X, Area.Bottom - FadeHeight, Area.Width - ScrollBarGutter, FadeHeight), ground.WithAlpha(0f), 0f, ground.WithAlpha(part * ground.A / 255f));
        painter.Icon("down", new Vector2(Inner.X + ((Inner.Width - ScrollBarGutter) / 2f), Area.Bottom - 9f), 18f, Ink.WithAlpha(part));
    }

    private float Total(Rect inner)
    {
        float length = 0f;
        foreach (var child in Children)
        {
            var size = child.MeasureWithMargin(Endless(inner.Size));
            // Takes the longest child, not the sum, because the children all get the same slot.
            length = MathF.Max(length, Sideways ? size.X : size.Y);
        }

        return length;
    }

    private Vector2 Endless(Vector2 room) => Sideways ? room with { X = float.PositiveInfinity } : room with { Y = float.PositiveInfinity };

    /// <summary>
    /// Walks up from the parent, so a scroll view never finds itself. Returns the nearest view that
    /// passes the test, or null.
    /// </summary>
    public static ScrollView? Around(Widget widget, Func<ScrollView, bool>? which = null)
    {
        for (var w = widget.Parent; w is not null; w = w.Parent)
        {
            if (w is ScrollView view && which?.Invoke(view) != false)
            {
                return view;
            }
        }

        return null;
    }
}
