using System.Numerics;

namespace Kobura.Engine;

/// <summary>A window onto content that may be higher than itself: wheel, drag, arrow keys and the bar move it.</summary>
public class ScrollView : Widget
{
    private float _offset;

    /// <summary>How far it is scrolled down.</summary>
    public float Offset
    {
        get => _offset;
        set
        {
            float to = Math.Clamp(value, 0f, MathF.Max(0f, ContentHeight - Inner.Height));
            if (to != _offset)
            {
                _offset = to;
                InvalidateLayout();
            }
        }
    }

    /// <summary>Height of all there is to see.</summary>
    public float ContentHeight { get; private protected set; }

    protected Rect Inner => Area.Inside(Inset);

    protected override bool ClipsChildren => true;

    protected internal override bool TakesPointer => true;

    public void ScrollToTop() => Offset = 0f;

    public void ScrollToEnd()
    {
        Interface?.Layout();
        Offset = float.MaxValue;
    }

    protected internal override bool OnScroll(Vector2 by)
    {
        float before = _offset;
        Offset -= by.Y;
        return _offset != before;
    }

    protected internal override void Reveal(Rect area)
    {
        if (area.Y < Inner.Y)
        {
            Offset -= Inner.Y - area.Y;
        }
        else if (area.Bottom > Inner.Bottom)
        {
            Offset += MathF.Min(area.Bottom - Inner.Bottom, area.Y - Inner.Y);
        }

        base.Reveal(area);
    }

    protected override Vector2 MeasureContent(Vector2 room) =>
        Vector2.Min(room, base.MeasureContent(room with { Y = float.PositiveInfinity }));

    protected override void ArrangeContent(Rect inner)
    {
        ContentHeight = 0f;
        foreach (var child in Children)
        {
            ContentHeight = MathF.Max(ContentHeight, child.MeasureOuter(new Vector2(inner.Width, float.PositiveInfinity)).Y);
        }

        _offset = Math.Clamp(_offset, 0f, MathF.Max(0f, ContentHeight - inner.Height));
        foreach (var child in Children)
        {
            child.Arrange(new Rect(inner.X, inner.Y - _offset, inner.Width, MathF.Max(ContentHeight, inner.Height)), Engine.Anchor.TopEdge);
        }
    }

    protected override void PaintChildren(Painter painter)
    {
        painter.PushClip(Area);
        base.PaintChildren(painter);
        painter.PopClip();
        if (ContentHeight <= Inner.Height + 0.5f)
        {
            return;
        }

        float length = MathF.Max(24f, Inner.Height * Inner.Height / ContentHeight);
        float top = Inner.Y + ((Inner.Height - length) * _offset / (ContentHeight - Inner.Height));
        painter.Fill(new Rect(Area.Right - 7f, top, 5f, length), painter.Theme[Roles.ScrollBar].Fill, 2.5f);
    }
}
