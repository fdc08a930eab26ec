namespace Kobura.Engine;

public sealed partial class Painter
{
    private readonly Stack<Color> _surfaces = new();

    /// <summary>Whether the next shapes lie directly over the game. Text then needs a light colour and a rim.</summary>
    public bool IsBare => _surfaces.Count == 0;

    /// <summary>Colour of the surface behind the next shapes; transparent over the game.</summary>
    public Color Ground => _surfaces.TryPeek(out var ground) ? ground : default;

    /// <summary>Begins the content of a widget, until <see cref="Return"/>.</summary>
    internal void Enter(Style style)
    {
        if (IsSolid(style))
        {
            _surfaces.Push(style.FillEnd ?? style.Fill);
        }
    }

    private static bool IsSolid(Style style) => style.Fill.A >= 200;

    /// <summary>The colour itself, or the theme's light one if a dark colour would lie directly over the game.</summary>
    private Color Legible(Color color)
    {
        bool isDark = (color.R * 0.3f) + (color.G * 0.59f) + (color.B * 0.11f) < 150f;
        return IsBare && isDark ? Theme.BareInk with { A = color.A } : color;
    }

    private Color? BareRim(Color color) => IsBare ? Theme.BareRim.WithAlpha(color.A / 255f) : null;
}
