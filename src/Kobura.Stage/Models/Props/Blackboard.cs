/*
 * Models a framed blackboard with a tray and chalk, and lets callers put their own drawing on it.
 * Prop passes a small sketch to Draw, which builds the board first and then hands the sketch a
 * Chalk with its origin in the middle of the board. Words, if there are any, are written last and
 * in the same coordinates.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Blackboard
{
    public static readonly Prop Prop = new(static m => Draw(m, static c =>
    {
        c.Dot(Palette.Cream, new(1.3f, 0.5f), 0.11f);
        // The first point is repeated at the end, since Line doesn't close an outline.
        c.Line(Palette.Rose, new(0.77f, -0.35f), new(0.77f, 0f), new(1.27f, 0f), new(1.27f, -0.35f), new(0.77f, -0.35f));
        c.Line(Palette.Mustard, new(0.72f, 0f), new(1.02f, 0.22f), new(1.32f, 0f));
        c.Line(Palette.Cream, new(-1.5f, 0.35f), new(-0.6f, 0.35f));
        c.Line(Palette.Cream, new(-1.5f, 0.12f), new(-0.2f, 0.12f));
    }));

    [Template("props/blackboard")]
    public static void Build(SceneObject it) => Prop.Build(it);

    /// <summary>The drawing's origin is the middle of the board, with room for 1.7 m to each side and 0.55 m up and down.</summary>
    internal static void Draw(Model m, Action<Chalk> drawing, params ReadOnlySpan<(string Text, float X, float Y, float Height, Color Color)> words)
    {
        m.Post(Palette.Wood, 0f, 0.75f, 0.03f, 3.7f, 1.3f, 0.06f, 0.015f);
        m.Post(Palette.Board, 0f, 0.82f, 0.045f, 3.54f, 1.16f, 0.05f);
        m.Post(Palette.WoodLight, 0f, 0.72f, 0.1f, 3.4f, 0.03f, 0.12f);
        m.Post(Palette.Red, 1.2f, 0.75f, 0.1f, 0.14f, 0.04f, 0.07f);
        for (int i = 0; i < 4; i++)
        {
            m.Post(i == 2 ? Palette.Rose : Palette.White, -0.6f - (i * 0.13f), 0.75f, 0.1f, 0.08f, 0.015f, 0.015f);
        }

        // The board's front is at 0.045 + 0.05 / 2 = 0.07, so drawings lie 3 mm before it instead
        // of in the same plane.
        var middle = new Vector3(0f, 1.4f, 0.073f);
        drawing(new Chalk(m, middle, -Vector3.UnitX, Vector3.UnitY));
        foreach (var (text, x, y, height, color) in words)
        {
            // X is negated because the reader's right is -X, as for the Chalk above.
            Lettering.Write(m, text, middle + new Vector3(-x, y, 0f), height, color);
        }
    }
}
