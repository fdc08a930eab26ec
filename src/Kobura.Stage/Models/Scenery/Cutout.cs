using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Flat shapes cut out of an upright board that faces forward.</summary>
internal static class Cutout
{
    /// <param name="outline">Corners of the shape around its origin, with X to the right as seen from behind, and Y up.</param>
    /// <param name="at">Position of the shape's origin, on the back of the board.</param>
    public static void Draw(Model m, Color color, ReadOnlySpan<Vector2> outline, Vector3 at, float thickness)
    {
        // A prism has no underside, so a second, thin prism covers the back of the board.
        Span<Vector2> over = stackalloc Vector2[outline.Length];
        for (int i = 0; i < over.Length; i++)
        {
            over[i] = outline[i] * new Vector2(1f, -1f);
        }

        var front = new Shapes.Draft { Color = color };
        front.Prism(over, 0f, thickness);
        m.Paint(color).Add(front, Matrix4x4.CreateRotationX(MathF.PI / 2f) * Matrix4x4.CreateTranslation(at));
        var back = new Shapes.Draft { Color = color.Shade(0.9f) };
        back.Prism(outline, 0f, 0.001f);
        m.Paint(color).Add(back, Matrix4x4.CreateRotationX(-MathF.PI / 2f) * Matrix4x4.CreateTranslation(at));
    }
}
