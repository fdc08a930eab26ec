/*
 * Pairs one alignment across with one down, so that a single value says how a widget sits in a
 * rectangle. The values named after an edge stretch along that edge, while Top, Bottom, Left and
 * Right are centred on it. Grid passes Fill to make a child take its whole cell.
 */
namespace Kobura.Engine;

public readonly record struct Anchor(Align X, Align Y)
{
    public static Anchor TopLeft => new(Align.Start, Align.Start);

    public static Anchor Top => new(Align.Center, Align.Start);

    public static Anchor TopRight => new(Align.End, Align.Start);

    public static Anchor Left => new(Align.Start, Align.Center);

    public static Anchor Center => new(Align.Center, Align.Center);

    public static Anchor Right => new(Align.End, Align.Center);

    public static Anchor BottomLeft => new(Align.Start, Align.End);

    public static Anchor Bottom => new(Align.Center, Align.End);

    public static Anchor BottomRight => new(Align.End, Align.End);

    public static Anchor Fill => new(Align.Stretch, Align.Stretch);

    public static Anchor TopEdge => new(Align.Stretch, Align.Start);

    public static Anchor BottomEdge => new(Align.Stretch, Align.End);

    public static Anchor LeftEdge => new(Align.Start, Align.Stretch);

    public static Anchor RightEdge => new(Align.End, Align.Stretch);
}
