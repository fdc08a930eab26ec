namespace Kobura.Engine;

public sealed partial class Painter
{
    private readonly Stack<Color> _surfaces = new();

    /// <summary>True while nothing but the game lies behind what is drawn: text then needs a light colour and a rim.</summary>
    public bool IsBare => _surfaces.Count == 0;

    /// <summary>Colour of the surface on which it draws now; clear over the game.</summary>
    public Color Ground => _surfaces.TryPeek(out var ground) ? ground : default;

    /// <summary>Tells of a widget whose content is drawn next, until <see cref="Return"/>.</summary>
    internal void Enter(Style style)
    {
        if (IsSolid(style))
        {
            _surfaces.Push(style.FillEnd ?? style.Fill);
        }
    }

    private static bool IsSolid(Style style) => style.Fill.A >= 200;

    /// <summary>The colour itself, or a light one if it would drown in the rim.</summary>
    private Color Legible(Color color)
    {
        bool isDark = (color.R * 0.3f) + (color.G * 0.59f) + (color.B * 0.11f) < 150f;
        return IsBare && isDark ? Theme.BareInk with { A = color.A } : color;
    }

    private Color? BareRim(Color color) => IsBare ? Theme.BareRim.WithAlpha(color.A / 255f) : null;
}
