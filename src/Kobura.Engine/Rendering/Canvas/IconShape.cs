namespace Kobura.Engine;

/// <summary>
/// An icon drawn in code, on a field of 24 by 24. Its outline is written as path commands: <c>M x y</c> moves,
/// <c>L x y</c> draws a line, <c>Q</c> and <c>C</c> draw curves, <c>O x y r</c> a circle,
/// <c>A x y r from to</c> a part of one, <c>R x y w h r</c> a rounded box, <c>Z</c> closes.
/// Points after a lower-case m, l, q, c or o are relative to the place where the command before it ended.
/// </summary>
public sealed record IconShape(string Strokes, string Fills = "", float Pen = 2.2f)
{
    /// <summary>Null takes the colour of the text around the icon.</summary>
    public Color? Color { get; init; }

    public float Zoom { get; init; } = 1f;

    public IconShape? Behind { get; init; }
}
