using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Stands in the place of a picture that is on its way.</summary>
public static class Shimmer
{
    /// <summary>A light that wanders to the right.</summary>
    public static void Shine(this Painter painter, Rect place, Color ink, float radius)
    {
        const float Faint = 0.06f, Light = 0.12f;
        painter.KeepMoving();
        var (left, right) = (Shade(0f), Shade(0.3f));
        painter.Gradient(place, left, right, right, left, radius);

        Color Shade(float late) => ink.WithAlpha(Faint + (Light * (0.5f + (0.5f * MathF.Sin((float)(((painter.Now * 0.7d) - late) % 1d) * MathF.Tau)))));
    }
}
