/*
 * Draws a faint rounded outline in the proportions of a card, with the height worked out from the
 * given width.
 */
using Kobura.Engine;

namespace Kobura.Game.Cards;

internal sealed class EmptyPlace : Widget
{
    public EmptyPlace(float width) => (Width, Height) = (width, width * CardPaint.HeightPerWidth);

    protected override void Paint(Painter painter, Style style)
    {
        painter.Fill(Area, Ink.WithAlpha(0.05f), 10f);
        painter.Border(Area, Ink.WithAlpha(0.3f), 10f, 2f);
    }
}
