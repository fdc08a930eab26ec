using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Shapes sawn out of a board that stands upright and looks forward.</summary>
internal static class Cutout
{
    /// <param name="m">Gets the board.</param>
    /// <param name="color">Its colour on all sides.</param>
    /// <param name="outline">Its corners around the origin, X to the right seen from behind, Y up.</param>
    /// <param name="at">Where the origin of the outline comes to lie, on the back of the board.</param>
    /// <param name="thickness">How thick the board is.</param>
    public static void Draw(Model m, Color color, ReadOnlySpan<Vector2> outline, Vector3 at, float thickness)
    {
        // Prisms lie flat and have no underside: one is tipped up, which turns it over, and a thin one is tipped back.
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
