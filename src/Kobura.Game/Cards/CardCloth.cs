/*
 * Paints the table in layers: a wooden frame, the cloth inside it, rows of faint card signs, and
 * the borders last so that they lie over signs near the edge. The cloth's colour is set from
 * outside, and each setting asks for a repaint because Paint reads it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>The table under the cards.</summary>
internal sealed class CardCloth : Widget
{
    private const float FrameWidth = 10f, SignSpacing = 76f;

    private static readonly string[] Signs = ["flower", "clover", "spade", "star-full"];

    // Widgets on the cloth inherit the text colour of this role.
    public CardCloth() => (Role, Padding) = (Roles.Panel, 0f);

    public Color Color
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    protected override void Paint(Painter painter, Style style)
    {
        var (wood, light) = (Color.FromHex("#7A4A2B"), Color.FromHex("#A8693F"));
        painter.Fill(Area, light, 0f, wood);
        var cloth = Area.Grown(-FrameWidth);
        painter.Fill(cloth, Color.Lerp(Color, Color.White, 0.1f), 18f, Color.Shade(0.7f));
        var faint = Color.White.WithAlpha(0.05f);
        for (int row = 0; row * SignSpacing < cloth.Height; row++)
        {
            for (int column = 0; column * SignSpacing < cloth.Width; column++)
            {
                // Odd rows are shifted by half a spacing, and each row starts one sign further on:
                // row 1, column 0 is a clover, 60.8 right of the cloth's corner and 121.6 below
                // it.
                painter.Icon(
                    Signs[(row + column) % Signs.Length],
                    new Vector2(cloth.X + ((column + (row % 2 * 0.5f) + 0.3f) * SignSpacing), cloth.Y + ((row + 0.6f) * SignSpacing)), 26f, faint);
            }
        }

        painter.Border(cloth, Color.Shade(0.5f).WithAlpha(0.6f), 18f, 3f);
        painter.Border(cloth.Grown(-8f), Color.FromHex("#FFE3A1").WithAlpha(0.28f), 14f, 1.5f);
    }
}
