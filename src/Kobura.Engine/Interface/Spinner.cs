/*
 * Paints a ring of eight dots whose opacity depends on the painter's clock, so it turns without
 * keeping any state.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Spinner : Widget
{
    public float Size { get; set => Set(ref field, value); } = 32f;

    protected override Vector2 MeasureContent(Vector2 room) => new(Size);

    protected override void Paint(Painter painter, Style style)
    {
        const int Dots = 8;
        painter.KeepMoving();
        var ink = painter.IsBare ? painter.Theme.BareInk : Ink;
        for (int i = 0; i < Dots; i++)
        {
            float turn = ((float)(painter.Now * 1.1 % 1.0) * Dots) - i;
            // The second remainder brings negative turns into range: with the head at 2, dot 7 has
            // a turn of -5, which becomes 3 and an age of 0.375. Older dots are fainter.
            float age = ((turn % Dots) + Dots) % Dots / Dots;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Dots);
            var at = Area.Center + (new Vector2(sin, -cos) * Size * 0.38f);
            float r = Size * 0.09f;
            painter.Fill(new Rect(at.X - r, at.Y - r, 2f * r, 2f * r), ink.WithAlpha(0.15f + (0.75f * (1f - age))), r);
        }
    }
}
