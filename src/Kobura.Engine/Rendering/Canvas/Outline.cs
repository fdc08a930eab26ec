/*
 * Collects a shape as straight pieces, with curves and arcs broken into short lines, for the
 * distance fields of the atlas. The drawing methods share _pen, where the next piece begins, and
 * _start, to which Close returns. MoveTo begins a contour; without it the first piece starts at
 * (0, 0).
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed class Outline
{
    private readonly List<(Vector2 From, Vector2 To)> _pieces = [];
    private Vector2 _pen;
    private Vector2 _start;

    public IReadOnlyList<(Vector2 From, Vector2 To)> Pieces => _pieces;

    public Vector2 Pen => _pen;

    public (Vector2 Least, Vector2 Most) Bounds()
    {
        if (_pieces.Count == 0)
        {
            // Equal corners tell GlyphAtlas.Glyph that there is nothing to draw.
            return default;
        }

        var least = new Vector2(float.MaxValue);
        var most = new Vector2(float.MinValue);
        foreach (var (from, to) in _pieces)
        {
            least = Vector2.Min(least, Vector2.Min(from, to));
            most = Vector2.Max(most, Vector2.Max(from, to));
        }

        return (least, most);
    }

    /// <summary>
    /// Adds no piece, so a contour left open before it stays open.
    /// </summary>
    public void MoveTo(Vector2 to) => _pen = _start = to;

    public void LineTo(Vector2 to)
    {
        _pieces.Add((_pen, to));
        _pen = to;
    }

    public void CurveTo(Vector2 control, Vector2 to, int steps = 6)
    {
        // Kept apart because LineTo moves _pen at each step.
        var from = _pen;
        for (int i = 1; i <= steps; i++)
        {
            float t = (float)i / steps;
            LineTo(Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t));
        }
    }

    public void CurveTo(Vector2 first, Vector2 second, Vector2 to, int steps = 10)
    {
        var from = _pen;
        for (int i = 1; i <= steps; i++)
        {
            float t = (float)i / steps;
            float u = 1f - t;
            // The four weights add up to 1: halfway they are 1/8, 3/8, 3/8 and 1/8. At the last
            // step u is 0, which leaves the end point itself.
            LineTo((from * (u * u * u)) + (first * (3f * u * u * t)) + (second * (3f * u * t * t)) + (to * (t * t * t)));
        }
    }

    public void Circle(Vector2 center, float radius) => Arc(center, radius, 0f, 360f);

    /// <summary>Angles in degrees, clockwise from the right.</summary>
    public void Arc(Vector2 center, float radius, float from, float to, int steps = 28)
    {
        // Both ends are included, so 28 steps give 29 points; the first one moves the pen, which
        // starts a new contour.
        for (int i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos((from + ((to - from) * i / steps)) * MathF.PI / 180f);
            var at = center + (new Vector2(cos, sin) * radius);
            if (i == 0)
            {
                MoveTo(at);
            }
            else
            {
                LineTo(at);
            }
        }
    }

    public void Close()
    {
        if (_pen != _start)
        {
            LineTo(_start);
        }
    }
}
