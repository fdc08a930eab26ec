/*
 * Lays out the widget tree in two passes: Measure finds the size a widget wants in a given room,
 * then Arrange takes a slot and sets Area. Both remember their last input, and a property set
 * through Set drops that memory from the widget up to the root. MeasureContent and ArrangeContent
 * are the parts for subclasses and get room with the padding already taken off. The margin lies
 * outside Measure and is handled by MeasureWithMargin and Arrange.
 */
using System.Numerics;

namespace Kobura.Engine;

public partial class Widget
{
    private bool _isMeasured;
    private bool _isArranged;
    private Vector2 _measuredRoom;
    private Vector2 _measuredSize;
    private Rect _arrangedSlot;

    /// <summary>Null leaves the position to the parent: a panel stretches the widget, a row centres it.</summary>
    public Anchor? Anchor { get; set => Set(ref field, value); }

    public Edges Margin { get; set => Set(ref field, value); }

    /// <summary>Null takes the theme's.</summary>
    public Edges? Padding { get; set => Set(ref field, value); }

    /// <summary>Null takes the width of the content, or of the room if stretched.</summary>
    public float? Width { get; set => Set(ref field, value); }

    public float? Height { get; set => Set(ref field, value); }

    public float MinWidth { get; set => Set(ref field, value); }

    public float MinHeight { get; set => Set(ref field, value); }

    public float MaxWidth { get; set => Set(ref field, value); } = float.PositiveInfinity;

    public float MaxHeight { get; set => Set(ref field, value); } = float.PositiveInfinity;

    /// <summary>Weight by which a row or column divides its free room among the children; 0 takes only the needed size.</summary>
    public float Grow { get; set => Set(ref field, value); }

    public Rect Area { get; private set; }

    /// <summary>Least width at which the content is complete. A row leaves the widget at least this width.</summary>
    protected internal virtual float LeastWidth => Width ?? MinWidth;

    protected Edges Inset => Padding ?? Style.Padding;

    public void InvalidateLayout()
    {
        // Goes on to the root even past widgets that are already invalid, since the host is told
        // through the root. Siblings keep their caches and can answer at once.
        for (var w = this; ; w = w.Parent)
        {
            w._isMeasured = false;
            w._isArranged = false;
            if (w.Parent is null)
            {
                w.Host?.InvalidateLayout();
                return;
            }
        }
    }

    /// <summary>
    /// Takes room without the margin and returns a size that includes the padding and does not
    /// exceed that room.
    /// </summary>
    public Vector2 Measure(Vector2 room)
    {
        if (!Visible)
        {
            return Vector2.Zero;
        }

        // The last size stays valid if the new room is no larger than the last one and still holds that size.
        if (_isMeasured && (room == _measuredRoom || (room.X <= _measuredRoom.X && room.Y <= _measuredRoom.Y && room.X >= _measuredSize.X && room.Y >= _measuredSize.Y)))
        {
            return _measuredSize;
        }

        var inset = Inset.Sum;
        // With room 200, MaxWidth 150, padding 20 and MinWidth 100, the content gets 130; if it
        // needs 60, that makes 80, which MinWidth raises to 100. The maximum is applied after the
        // minimum and so wins over it, a fixed Width replaces the result, and the room caps
        // everything.
        var most = Vector2.Min(room, new Vector2(Width ?? MaxWidth, Height ?? MaxHeight));
        var content = TryMeasure(Vector2.Max(Vector2.Zero, most - inset)) + inset;
        var least = Vector2.Max(new Vector2(MinWidth, MinHeight), new Vector2(0f, Style.MinHeight));
        var size = Vector2.Min(Vector2.Max(content, least), new Vector2(MaxWidth, MaxHeight));
        _measuredSize = Vector2.Min(new Vector2(Width ?? size.X, Height ?? size.Y), room);
        _measuredRoom = room;
        _isMeasured = true;
        return _measuredSize;
    }

    public void Arrange(Rect slot, Anchor usual)
    {
        if (!Visible || (_isArranged && _arrangedSlot == slot))
        {
            return;
        }

        // Set before the content is arranged, so that an invalidation during ArrangeContent clears
        // the flag again and is not lost.
        _arrangedSlot = slot;
        _isArranged = true;
        var inner = slot.Inside(Margin);
        var size = Measure(inner.Size);
        var anchor = Anchor ?? usual;
        var (x, width) = Place(anchor.X, inner.X, inner.Width, size.X, Width, MaxWidth);
        var (y, height) = Place(anchor.Y, inner.Y, inner.Height, size.Y, Height, MaxHeight);
        Area = new Rect(x, y, width, height);
        TryArrange(Area.Inside(Inset));
    }

    private Vector2 TryMeasure(Vector2 room)
    {
        try
        {
            return MeasureContent(room);
        }
        catch (Exception e) when (Interface is not null)
        {
            // Content that fails counts as empty, so the rest of the tree still gets its layout.
            // Without an interface to report to, the exception goes on to the caller.
            Interface.Complain(this, e);
            return Vector2.Zero;
        }
    }

    private void TryArrange(Rect inner)
    {
        try
        {
            ArrangeContent(inner);
        }
        catch (Exception e) when (Interface is not null)
        {
            Interface.Complain(this, e);
        }
    }

    protected virtual Vector2 MeasureContent(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var child in Children)
        {
            // The children share the same room, so each axis takes its largest: 50 by 20 and 30 by
            // 40 give 50 by 40.
            size = Vector2.Max(size, child.MeasureWithMargin(room));
        }

        return size;
    }

    protected virtual void ArrangeContent(Rect inner)
    {
        foreach (var child in Children)
        {
            child.Arrange(inner, Engine.Anchor.Fill);
        }
    }

    /// <summary>
    /// A hidden child takes no margin either.
    /// </summary>
    protected internal Vector2 MeasureWithMargin(Vector2 room) =>
        Visible ? Measure(Vector2.Max(Vector2.Zero, room - Margin.Sum)) + Margin.Sum : Vector2.Zero;

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            InvalidateLayout();
        }
    }

    /// <summary>
    /// Works on one axis. Stretch without an own length fills the room up to the maximum and
    /// centres what it can't fill: room 300 and maximum 200 give length 200, 50 after the start.
    /// With an own length, Stretch keeps the size and stays at the start.
    /// </summary>
    private static (float At, float Length) Place(Align align, float start, float room, float size, float? own, float most)
    {
        float length = align == Align.Stretch && own is null ? MathF.Min(room, most) : size;
        return (align switch
        {
            Align.Center => start + ((room - length) / 2f),
            Align.End => start + room - length,
            Align.Stretch when length < room && own is null => start + ((room - length) / 2f),
            _ => start,
        }, length);
    }
}
