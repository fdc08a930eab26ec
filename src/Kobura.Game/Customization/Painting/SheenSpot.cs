/*
 * Shows a sheen as bands from top to bottom, sampled from 0 to 10/11.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Painting;

internal sealed class SheenSpot(Sheen sheen) : Widget
{
    private const int Bands = 11;

    protected override Vector2 MeasureContent(Vector2 room) => new(44f);

    protected override void Paint(Painter painter, Style style)
    {
        float high = Area.Height / Bands;
        for (int i = 0; i < Bands; i++)
        {
            // The extra half pixel overlaps the next band, which hides gaps at fractional heights.
            painter.Fill(new Rect(Area.X, Area.Y + (i * high), Area.Width, high + 0.5f), sheen.ColorAt(i / (float)Bands), 0f);
        }
    }
}
