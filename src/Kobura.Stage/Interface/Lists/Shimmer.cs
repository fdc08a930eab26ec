using Kobura.Engine;

namespace Kobura.Stage.Interface;

public static class Shimmer
{
    private const float MostIconSize = 56f;

    public static void DrawPlaceholder(this Painter painter, Rect place, string name, string icon, Color ink, float radius)
    {
        // The factor spreads the colours, since names in a list often differ by one letter only.
        float hue = name.Aggregate(0, static (sum, letter) => ((sum * 31) + letter) % 360) * 137f;
        painter.Fill(place, Color.FromHsv(hue, 0.3f, 0.93f), radius);
        painter.DrawLight(place, ink, radius);
        painter.Icon(icon, place.Center, MathF.Min(MostIconSize, place.Height * 0.5f), Color.FromHsv(hue, 0.5f, 0.5f, 0.7f));
    }

    public static void DrawLight(this Painter painter, Rect place, Color ink, float radius)
    {
        // Opacity of the light at its weakest, and the increase to its strongest.
        const float Faint = 0.06f, Light = 0.12f;
        painter.KeepMoving();
        var (left, right) = (Shade(0f), Shade(0.3f));
        painter.Gradient(place, left, right, right, left, radius);

        Color Shade(float late) => ink.WithAlpha(Faint + (Light * (0.5f + (0.5f * MathF.Sin((float)(((painter.Now * 0.7d) - late) % 1d) * MathF.Tau)))));
    }
}
