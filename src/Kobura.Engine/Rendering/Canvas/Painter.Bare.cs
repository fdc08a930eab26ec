/*
 * Keeps text and icons readable where no solid surface lies below them, by replacing dark colours
 * and supplying a rim.
 */
namespace Kobura.Engine;

public sealed partial class Painter
{
    private readonly Stack<Color> _surfaces = new();

    /// <summary>Whether the next shapes lie directly over the game.</summary>
    public bool IsBare => _surfaces.Count == 0;

    public Color SurfaceColor => _surfaces.TryPeek(out var ground) ? ground : default;

    /// <summary>
    /// Surfaces that aren't solid push nothing, so calls can't be matched by single pops; note
    /// Depth before and use PopTo after.
    /// </summary>
    internal void PushSurface(Style style)
    {
        if (IsSolid(style))
        {
            _surfaces.Push(style.FillEnd ?? style.Fill);
        }
    }

    private static bool IsSolid(Style style) => style.Fill.A >= 200;

    private Color Legible(Color color)
    {
        // Weighted brightness: pure red gives 76.5 and counts as dark.
        bool isDark = (color.R * 0.3f) + (color.G * 0.59f) + (color.B * 0.11f) < 150f;
        return IsBare && isDark ? Theme.BareInk with { A = color.A } : color;
    }

    private Color? BareRim(Color color) => IsBare ? Theme.BareRim.WithAlpha(color.A / 255f) : null;
}
