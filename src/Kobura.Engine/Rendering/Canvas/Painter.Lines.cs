/*
 * Draws a line as a turned box with round ends, in the same kind of shape as a filled box.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Painter
{
    public void Line(Vector2 from, Vector2 to, Color color, float width)
    {
        var (a, b) = ((from + _shift) * _scale, (to + _shift) * _scale);
        float length = Vector2.Distance(a, b);
        // Half a pixel at least, so thin lines stay one pixel wide.
        float half = MathF.Max(0.5f, width * _scale / 2f);
        // Points that nearly coincide have no usable direction; any will do, and the result is a
        // dot.
        var along = length > 0.01f ? (b - a) / length : Vector2.UnitX;
        var across = new Vector2(-along.Y, along.X);
        // The box reaches half a width past both ends: a length of 10 and a width of 4 give half
        // sizes of 7 and 2.
        var (center, size) = ((a + b) / 2f, new Vector2((length / 2f) + half, half));
        float reach = size.X + 1f;
        if (!_clip.Touches(new Rect(center.X - reach, center.Y - reach, 2f * reach, 2f * reach)))
        {
            return;
        }

        list.Add(null, _clip, Corner(-1f, -1f), Corner(1f, -1f), Corner(1f, 1f), Corner(-1f, 1f));

        CanvasVertex Corner(float x, float y)
        {
            var local = new Vector2(x * (size.X + 1f), y * (size.Y + 1f));
            return new CanvasVertex(
                center + (along * local.X) + (across * local.Y), Vector2.Zero, local, size, new Vector3(half, 0f, (float)Kind.Fill), color with { A = (byte)(color.A * _opacity) });
        }
    }
}
