/*
 * Maps role names to styles and icon names to shapes, and holds a few colours and a duration for
 * the whole interface. An unknown role gives Style.None and an unknown icon gives null. The
 * colours and the duration are fixed at construction, while styles and icons can be added or
 * replaced later. Plain builds a ready theme by deriving most of its look from a few base styles.
 */
namespace Kobura.Engine;

public sealed class Theme(string name)
{
    private readonly Dictionary<string, Style> _styles = [];
    private readonly Dictionary<string, IconShape> _icons = [];

    public string Name { get; } = name;

    /// <summary>
    /// Sorted, since a dictionary promises no order of its keys.
    /// </summary>
    public IEnumerable<string> IconNames => _icons.Keys.Order(StringComparer.Ordinal);

    public Color FocusRing { get; init; } = Color.FromHex("#4C7DF0");

    /// <summary>For text and icons directly over the game, where a dark colour would be hard to read.</summary>
    public Color BareInk { get; init; } = Color.White;

    public Color BareRim { get; init; } = Color.FromHex("#2E2A3F");

    /// <summary>
    /// Scaled where it is used: UserInterface fades screens and notices over 1.5 times this, 0.18
    /// seconds by default, and extends a repeated notice if more than twice this, 0.24 seconds, is
    /// left.
    /// </summary>
    public float TransitionSeconds { get; init; } = 0.12f;

    public Style this[string role]
    {
        // Lets a theme leave out a role without its readers getting null or an exception.
        get => _styles.GetValueOrDefault(role, Style.None);
        set => _styles[role] = value;
    }

    public void AddIcon(string icon, IconShape shape) => _icons[icon] = shape;

    public IconShape? Icon(string icon) => _icons.GetValueOrDefault(icon);

    /// <summary>
    /// Sets styles but adds no icons, so Icon gives null until AddIcon is called.
    /// </summary>
    public static Theme Plain()
    {
        var ink = Color.FromHex("#2E2A3F");
        var surface = new Style { Fill = Color.White, Radius = 12f, TextColor = ink, Padding = 16f, Gap = 12f };
        var button = new Style
        {
            Fill = Color.FromHex("#E9E6F2"),
            Radius = 12f,
            TextColor = ink,
            Bold = true,
            Padding = new Edges(16f, 8f),
            MinHeight = 40f,
        };
        // A with expression copies, so strong keeps the radius, bold text, padding and height of
        // button. A value changed in button therefore also reaches the roles below that derive
        // from strong, unless they replace it.
        var strong = button with { Fill = Color.FromHex("#4C7DF0"), TextColor = Color.White };
        return new Theme("plain")
        {
            [Roles.Panel] = surface,
            [Roles.Card] = surface with { Fill = Color.FromHex("#F5F3FA") },
            [Roles.Bar] = surface,
            [Roles.Dialog] = surface with { Padding = 24f },
            [Roles.Backdrop] = new Style { Fill = new Color(30, 24, 50, 120) },
            [Roles.Button] = button,
            [Roles.Primary] = strong,
            [Roles.Quiet] = button with { Fill = Color.Clear },
            [Roles.Danger] = strong with { Fill = Color.FromHex("#D9485F") },
            [Roles.Tab] = button with { Fill = Color.Clear, Selected = strong },
            [Roles.Item] = button with { Fill = Color.Clear, Bold = false, Selected = button },
            [Roles.Tile] = button with { Bold = false, Selected = strong },
            [Roles.Field] = button with { Bold = false },
            [Roles.Toggle] = new Style { TextColor = ink, MinHeight = 32f },
            [Roles.Slider] = new Style { Fill = button.Fill, MinHeight = 32f },
            [Roles.Progress] = new Style { Fill = button.Fill, Radius = 6f, MinHeight = 12f },
            [Roles.Badge] = strong with { Padding = new Edges(8f, 2f), MinHeight = 20f, TextSize = 12f },
            [Roles.Tip] = surface with { Fill = ink, TextColor = Color.White, Padding = new Edges(10f, 6f), TextSize = 14f },
            [Roles.Notice] = surface with { ShadowWidth = 12f },
            [Roles.Success] = surface with { ShadowWidth = 12f },
            [Roles.Failure] = surface with { ShadowWidth = 12f },
            [Roles.Display] = new Style { TextSize = 44f, Bold = true },
            [Roles.Title] = new Style { TextSize = 28f, Bold = true },
            [Roles.Heading] = new Style { TextSize = 20f, Bold = true },
            [Roles.Text] = new Style { TextSize = 16f },
            [Roles.Caption] = new Style { TextSize = 13f },
            [Roles.ScrollBar] = new Style { Fill = new Color(80, 70, 110, 90) },
        };
    }
}
