/*
 * Draws flat lines, rings and dots on a surface in two-dimensional coordinates. At turns these
 * into places in the model from the origin and the two directions, and Ring is drawn by Line as a
 * closed outline.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <param name="origin">The drawing's origin, just in front of the surface.</param>
/// <param name="right">Direction to the reader's right.</param>
internal sealed class Chalk(Model m, Vector3 origin, Vector3 right, Vector3 up)
{
    /// <summary>
    /// The way the surface faces. With right as -X and up as Y, this gives +Z.
    /// </summary>
    private readonly Vector3 _towards = Vector3.Cross(right, up) * -1f;

    public float LineWidthMetres { get; init; } = 0.025f;

    /// <summary>
    /// Draws a quad for each pair of neighbouring points, so fewer than two points give no line.
    /// Neighbours must differ, or Normalize yields NaN.
    /// </summary>
    public void Line(Color color, params ReadOnlySpan<Vector2> points)
    {
        var draft = m.Paint(color, Finish.Airy);
        for (int i = 1; i < points.Length; i++)
        {
            var way = Vector2.Normalize(points[i] - points[i - 1]) * LineWidthMetres / 2f;
            var side = new Vector2(-way.Y, way.X);
            // Both ends reach 0.6 of half the line's width too far, 7.5 mm by default, so that the
            // quads overlap at bends.
            var (from, to) = (points[i - 1] - (way * 0.6f), points[i] + (way * 0.6f));
            draft.Quad(
                draft.Corner(At(from - side), _towards), draft.Corner(At(to - side), _towards),
                draft.Corner(At(to + side), _towards), draft.Corner(At(from + side), _towards));
        }
    }

    public void Ring(Color color, Vector2 middle, float radius, int sides = 12)
    {
        // One more point than sides, as the last repeats the first to close the ring.
        var points = new Vector2[sides + 1];
        for (int i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            points[i] = middle + (new Vector2(sin, cos) * radius);
        }

        Line(color, points);
    }

    public void Dot(Color color, Vector2 middle, float radius, int sides = 10) =>
        m.Paint(color, Finish.Airy).Disc(At(middle), _towards, radius, sides);

    private Vector3 At(Vector2 p) => origin + (right * p.X) + (up * p.Y);
}
