/*
 * Lays visible children out one after another, down or across, with a gap between them. Measuring
 * and arranging both start from Shares, which offers each child a length along the main axis;
 * children with Grow divide what the others leave. Main, Cross and ToVector swap the axes, so the
 * same code serves both directions. Least widths are respected only in a row, as LeastLength is 0
 * in a column.
 */
using System.Numerics;

namespace Kobura.Engine;

public abstract class Stack : Widget
{
    private readonly bool _down;

    private protected Stack(bool down, Align across)
    {
        _down = down;
        Across = across;
    }

    /// <summary>Null takes the theme's.</summary>
    public float? Gap { get; set => Set(ref field, value); }

    public Align Along { get; set => Set(ref field, value); }

    public Align Across { get; set => Set(ref field, value); }

    private float ActualGap => Gap ?? Style.Gap;

    protected override Vector2 MeasureContent(Vector2 room)
    {
        float wide = 0f;
        float along = 0f;
        foreach (var (child, share) in Shares(room))
        {
            var size = child.MeasureWithMargin(ToVector(share, Cross(room)));
            along += Main(size);
            wide = MathF.Max(wide, Cross(size));
        }

        return ToVector(along + Gaps(), wide);
    }

    protected override void ArrangeContent(Rect inner)
    {
        var shares = Shares(inner.Size);
        float used = Gaps();
        bool grows = false;
        foreach (var (child, share) in shares)
        {
            grows |= child.Grow > 0f;
            // Must measure with the same share as the loop below, or the alignment would not match
            // the placed lengths.
            used += child.Grow > 0f ? share : Main(child.MeasureWithMargin(ToVector(share, Cross(inner.Size))));
        }

        // Growing children take up the free room, so Along has an effect only without them.
        float free = grows ? 0f : Main(inner.Size) - used;
        float at = Along == Align.Center ? free / 2f : Along == Align.End ? free : 0f;
        foreach (var (child, share) in shares)
        {
            float length = child.Grow > 0f ? share : Main(child.MeasureWithMargin(ToVector(share, Cross(inner.Size))));
            var slot = _down
                ? new Rect(inner.X, inner.Y + at, inner.Width, length)
                : new Rect(inner.X + at, inner.Y, length, inner.Height);
            // The slot already has the child's length, so it stretches along the stack, and Across
            // aligns it the other way.
            child.Arrange(slot, _down ? new Anchor(Across, Align.Stretch) : new Anchor(Align.Stretch, Across));
            at += length + ActualGap;
        }
    }

    /// <summary>The room for each visible child: what earlier children left and later ones don't need. Growing children share the rest.</summary>
    private List<(Widget Child, float Share)> Shares(Vector2 room)
    {
        float left = Main(room) - Gaps();
        float weights = 0f;
        // What the children still to come need at least. A growing child's part is never taken
        // off, so the children after it leave room for it too.
        float others = Children.Sum(LeastLength);
        var shares = new List<(Widget, float)>(Children.Count);
        foreach (var child in Children)
        {
            if (!child.Visible)
            {
                continue;
            }

            if (child.Grow > 0f)
            {
                weights += child.Grow;
                shares.Add((child, 0f));
                continue;
            }

            float least = LeastLength(child);
            others -= least;
            // Offers all that later children don't need, but not less than the child's own least
            // length while that much is left. With 300 left and least lengths of 100 and 80, the
            // first is offered 220; with 150 left it gets 100, and the second 50.
            float share = MathF.Max(0f, MathF.Max(left - others, MathF.Min(left, least)));
            shares.Add((child, share));
            // Takes off only what the child uses, so unused room passes on to later children.
            left -= Main(child.MeasureWithMargin(ToVector(share, Cross(room))));
        }

        if (weights > 0f)
        {
            ShareOut(shares, MathF.Max(0f, left), weights);
        }

        return shares;
    }

    /// <summary>Divides free room by weight. A child whose share is too small gets the width that it needs, and the others share the rest.</summary>
    private void ShareOut(List<(Widget Child, float Share)> shares, float free, float weights)
    {
        var settled = new Dictionary<Widget, float>();
        // Each settled child shrinks the share of the rest, even of those already checked, so the
        // pass repeats until none is added. With 300 free, equal weights and least widths of 200
        // and 50, the first settles at 200 and the second gets 100.
        for (bool again = !_down; again;)
        {
            again = false;
            foreach (var (child, _) in shares)
            {
                float least = child.Grow > 0f ? LeastLength(child) : 0f;
                // TryAdd fails for a settled child, so none is subtracted twice and the loop ends.
                if (child.Grow > 0f && least > free * child.Grow / MathF.Max(1e-6f, weights) + 0.01f && settled.TryAdd(child, MathF.Min(least, free)))
                {
                    free = MathF.Max(0f, free - least);
                    weights -= child.Grow;
                    again = true;
                }
            }
        }

        for (int i = 0; i < shares.Count; i++)
        {
            var child = shares[i].Child;
            if (child.Grow > 0f)
            {
                shares[i] = (child, settled.TryGetValue(child, out float own) ? own : free * child.Grow / MathF.Max(1e-6f, weights));
            }
        }
    }

    private float Gaps()
    {
        int shown = 0;
        foreach (var child in Children)
        {
            shown += child.Visible ? 1 : 0;
        }

        // Hidden children add no gap: three visible ones with a gap of 8 need 16.
        return ActualGap * Math.Max(0, shown - 1);
    }

    private float LeastLength(Widget child) => _down || !child.Visible ? 0f : child.LeastWidth + child.Margin.Sum.X;

    private float Main(Vector2 v) => _down ? v.Y : v.X;

    private float Cross(Vector2 v) => _down ? v.X : v.Y;

    private Vector2 ToVector(float main, float other) => _down ? new Vector2(other, main) : new Vector2(main, other);
}
