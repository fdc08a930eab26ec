/*
 * Paints a phone's case over the edges of the camera picture, with a grid of thirds inside it. The
 * grid comes first, so that the case covers the ends of its lines.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

internal sealed class PhoneFrame : Widget
{
    private const float EdgeWidth = 18f;

    private const float OuterCornerRadius = 46f;

    private static readonly Color Case = Color.FromHex("#2B2433");
    private static readonly Color Line = Color.White.WithAlpha(0.28f);

    protected override void Paint(Painter painter, Style style)
    {
        // For a picture 300 wide, the upright lines stand at 100 and 200.
        for (int i = 1; i <= 2; i++)
        {
            painter.Fill(new Rect(Area.X + (Area.Width * i / 3f), Area.Y, 1f, Area.Height), Line);
            painter.Fill(new Rect(Area.X, Area.Y + (Area.Height * i / 3f), Area.Width, 1f), Line);
        }

        // The border begins outside the picture, so that the case also covers the picture's corners.
        var outside = new Rect(Area.X - OuterCornerRadius, Area.Y - OuterCornerRadius, Area.Width + (2f * OuterCornerRadius), Area.Height + (2f * OuterCornerRadius));
        // The border is 46 + 18 = 64 thick and begins 46 outside, so 18 of it cover the picture's
        // edge.
        painter.Border(outside, Case, OuterCornerRadius * 2f, OuterCornerRadius + EdgeWidth);
        painter.Fill(new Rect(Area.X + 5f, Area.Center.Y - 4f, 8f, 8f), Color.White.WithAlpha(0.25f), 4f);
    }
}
