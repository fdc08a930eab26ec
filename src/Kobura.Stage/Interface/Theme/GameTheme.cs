/*
 * Turns one EditionColors palette into a complete Theme, which maps role names to styles and also
 * holds the icons. For creates the theme and passes it through AddSurfaces, AddButtons,
 * AddControls and AddText, then adds the icons and the logo. Within each step a base style is
 * built first and related roles are copied from it using `with`, so a change to a base reaches the
 * copies that don't override it. Hovered, Selected, Pressed and Disabled are styles nested in the
 * style of a role, and they too are copies of a base.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public static partial class GameTheme
{
    /// <summary>
    /// Inverts the usual pair of colours: Ink becomes the fill and Surface the text. AddSurfaces
    /// sets it.
    /// </summary>
    public const string ClosedEyesRole = "closed-eyes";

    /// <summary>
    /// Keeps the shape of Roles.Badge but has its own colours, set at the end of AddControls.
    /// </summary>
    public const string GameTargetBadgeRole = "play-badge";

    /// <summary>
    /// Uses the same palette that Palettes.Of falls back to, so both defaults should change
    /// together.
    /// </summary>
    [Asset("theme")]
    public static Theme Usual() => For(Palettes.QZ);

    public static Theme For(EditionColors p)
    {
        var theme = new Theme(p.Edition) { FocusRing = p.Ink, BareRim = p.Ink };
        AddSurfaces(theme, p);
        AddButtons(theme, p);
        AddControls(theme, p);
        AddText(theme, p);
        GameIcons.AddTo(theme);
        Logo.AddTo(theme, p);
        return theme;
    }

    private static void AddSurfaces(Theme theme, EditionColors p)
    {
        // Shared by panels and tips. It is tinted with the palette's ink, so shadows follow the
        // edition.
        var shade = p.Ink.WithAlpha(0.16f);
        // Base of Hud, Dialog, Bar and the notices, which inherit whatever they don't override,
        // such as Ink as the text colour.
        var panel = new Style
        {
            Fill = p.Surface,
            Radius = 20f,
            TextColor = p.Ink,
            Padding = 20f,
            Gap = 12f,
            ShadowWidth = 18f,
            ShadowColor = shade,
        };
        theme[Roles.Panel] = panel;
        theme[Roles.Hud] = panel with { Fill = p.Surface.WithAlpha(0.84f), Radius = 16f, Padding = 10f, Gap = 6f, ShadowWidth = 8f, ShadowColor = p.Ink.WithAlpha(0.12f) };
        theme[Roles.Dialog] = panel with { Radius = 24f, Padding = 28f, ShadowWidth = 36f, ShadowColor = p.Ink.WithAlpha(0.3f) };
        theme[ClosedEyesRole] = new Style { Fill = p.Ink, TextColor = p.Surface };
        theme[Roles.Backdrop] = new Style { Fill = p.Ink.WithAlpha(0.45f) };
        // Only corners and padding differ from a panel; the shadow stays.
        theme[Roles.Bar] = panel with { Radius = 0f, Padding = new Edges(20f, 10f) };
        theme[Roles.Card] = new Style
        {
            Fill = p.Inset,
            Radius = 16f,
            TextColor = p.Ink,
            Padding = 16f,
            Gap = 10f,
            Hovered = new Style { Fill = p.MainTint, Radius = 16f, TextColor = p.Ink },
        };
        // Success and Failure copy this too, so the three kinds of notice differ only in fill and
        // text colour.
        var notice = panel with { Radius = 18f, Padding = new Edges(18f, 12f), ShadowWidth = 20f, TextSize = 16f };
        theme[Roles.Notice] = notice;
        theme[Roles.Success] = notice with { Fill = p.Good, TextColor = Color.White };
        theme[Roles.Failure] = notice with { Fill = p.Bad, TextColor = Color.White };
        theme[Roles.Tip] = new Style
        {
            Fill = p.Ink,
            Radius = 10f,
            TextColor = Color.White,
            Padding = new Edges(12f, 7f),
            TextSize = 14f,
            ShadowWidth = 10f,
            ShadowColor = shade,
        };
        theme[Roles.Floating] = new Style { Fill = p.Ink.WithAlpha(0.55f), Radius = 14f, TextColor = Color.White, Padding = new Edges(14f, 5f) };
        theme[Roles.ScrollBar] = new Style { Fill = p.QuietInk.WithAlpha(0.45f) };
    }

    private static void AddButtons(Theme theme, EditionColors p)
    {
        // `with` adds the border to the outer style only. The state styles that Key has already
        // nested inside stay as they were built.
        var button = Key(p, p.Surface, p.Line, p.Ink) with { Border = p.Line, BorderWidth = 1.5f };
        // The copy would also bring along the hovered and pressed styles of the unselected button,
        // whose fills derive from Surface, so both are cleared.
        theme[Roles.Button] = button with { Selected = button with { Fill = p.MainTint, Border = p.Main, TextColor = p.Main.Shade(0.85f), Hovered = null, Pressed = null } };
        theme[Roles.Primary] = Key(p, p.Main, p.Main.Shade(0.78f), Color.White);
        theme[Roles.Danger] = Key(p, p.Bad, p.Bad.Shade(0.78f), Color.White);
        // Base of the quiet, HUD, tab, tile and item buttons. Its fill is MainTint with zero
        // alpha: invisible at rest, yet with the same red, green and blue as the hovered fill.
        var quiet = new Style
        {
            Radius = 14f,
            TextColor = p.Ink,
            TextSize = 16f,
            Bold = true,
            Padding = new Edges(14f, 8f),
            MinHeight = 44f,
            Fill = p.MainTint with { A = 0 },
        };
        theme[Roles.Quiet] = quiet with
        {
            Hovered = quiet with { Fill = p.MainTint },
            Selected = quiet with { Fill = p.MainTint, TextColor = p.Main.Shade(0.85f) },
            Pressed = quiet with { Fill = Color.Lerp(p.MainTint, p.Main, 0.2f) },
            Disabled = quiet with { TextColor = p.QuietInk.WithAlpha(0.5f) },
        };
        // Needs a visible fill at rest, unlike a quiet button: Surface at 80%, which becomes
        // opaque when hovered.
        var over = quiet with { Fill = p.Surface.WithAlpha(0.8f), Padding = new Edges(6f, 5f) };
        theme[Roles.HudButton] = over with
        {
            Hovered = over with { Fill = p.Surface },
            Selected = over with { Fill = p.MainTint, TextColor = p.Main.Shade(0.85f) },
            Pressed = over with { Fill = p.MainTint },
            Disabled = over with { TextColor = p.QuietInk.WithAlpha(0.6f) },
        };
        // Rests in QuietInk so that the selected tab stands out by its Surface fill, Main text and
        // small shadow.
        var tab = quiet with { TextColor = p.QuietInk, MinHeight = 38f, Radius = 12f, Padding = new Edges(16f, 6f), TextSize = 15f };
        theme[Roles.Tab] = tab with
        {
            Hovered = tab with { TextColor = p.Ink },
            Selected = tab with { Fill = p.Surface, TextColor = p.Main, ShadowWidth = 6f, ShadowColor = p.Ink.WithAlpha(0.14f) },
        };
        theme[Roles.TabBar] = new Style { Fill = p.Inset, Radius = 16f, Padding = 4f, Gap = 4f };
        // The border is there at full width in every state but has zero alpha until selected, so
        // selecting changes its colour and not its width. MinHeight 0 lifts the 44 inherited from
        // the quiet button.
        var tile = quiet with { Bold = false, Fill = p.Inset, Radius = 16f, Padding = 10f, MinHeight = 0f, Border = p.Main with { A = 0 }, BorderWidth = 2.5f };
        theme[Roles.Tile] = tile with
        {
            Hovered = tile with { Fill = p.MainTint },
            Selected = tile with { Fill = p.MainTint, Border = p.Main },
            Disabled = tile with { TextColor = p.QuietInk.WithAlpha(0.5f) },
        };
        var item = quiet with { Bold = false, Radius = 12f, Padding = new Edges(12f, 6f), MinHeight = 0f };
        theme[Roles.Item] = item with
        {
            Hovered = item with { Fill = p.Inset },
            Selected = item with { Fill = p.MainTint, TextColor = p.Main.Shade(0.85f) },
        };
    }

    /// <summary>
    /// Builds a button with a coloured lip along its edge. The last padding value is 11 against 8
    /// for its counterpart, and the difference of 3 equals LipHeight, which leaves room for the
    /// lip.
    /// </summary>
    private static Style Key(EditionColors p, Color fill, Color lip, Color text)
    {
        var key = new Style
        {
            Fill = fill,
            Radius = 14f,
            TextColor = text,
            TextSize = 16f,
            Bold = true,
            LipHeight = 3f,
            LipColor = lip,
            Padding = new Edges(20f, 8f, 20f, 11f),
            MinHeight = 46f,
        };
        // Derived from Inset and Line, not from `fill`, so plain, primary and danger buttons get
        // the same disabled fill and text.
        var disabled = Color.Lerp(p.Inset, p.Line, 0.6f);
        // The states copy `key` before it has any states, so none of them carries nested states.
        // Pressed moves the fill 45% towards the lip colour and cuts the lip from 3 to 1, which
        // makes the button look pushed in.
        return key with
        {
            Hovered = key with { Fill = Color.Lerp(fill, Color.White, 0.12f) },
            Pressed = key with { Fill = Color.Lerp(fill, lip, 0.45f), LipHeight = 1f },
            Disabled = key with { Fill = disabled, TextColor = Color.Lerp(disabled, Color.Black, 0.3f), LipHeight = 0f, BorderWidth = 0f },
        };
    }

    private static void AddControls(Theme theme, EditionColors p)
    {
        // Hovered and Disabled keep the inset fill; only Selected switches to Surface with a
        // thicker border in Main.
        var field = new Style
        {
            Fill = p.Inset,
            Radius = 14f,
            TextColor = p.Ink,
            TextSize = 16f,
            Accent = p.Main,
            Padding = new Edges(16f, 8f),
            MinHeight = 46f,
            Border = p.Line,
            BorderWidth = 1.5f,
        };
        theme[Roles.Field] = field with
        {
            Hovered = field with { Border = p.QuietInk.WithAlpha(0.5f) },
            Selected = field with { Fill = p.Surface, Border = p.Main, BorderWidth = 2f },
            Disabled = field with { TextColor = p.QuietInk.WithAlpha(0.6f) },
        };
        theme[Roles.Toggle] = new Style { Fill = Color.Lerp(p.Line, p.QuietInk, 0.25f), Accent = p.Main, TextColor = p.Ink, MinHeight = 36f };
        theme[Roles.Slider] = new Style
        {
            Fill = p.Line,
            Accent = p.Main,
            MinHeight = 36f,
            ShadowColor = p.Ink.WithAlpha(0.25f),
        };
        theme[Roles.Progress] = new Style { Fill = p.Line, Accent = p.Main, Radius = 6f, MinHeight = 12f };
        // The text colour is fixed and not taken from the palette, so it has to stay readable on
        // the Gold of every edition.
        var badge = new Style
        {
            Fill = p.Gold,
            TextColor = Color.FromHex("#4A3413"),
            Radius = 12f,
            Padding = new Edges(9f, 2f),
            MinHeight = 22f,
            TextSize = 13f,
            Bold = true,
        };
        theme[Roles.Badge] = badge;
        // The red comes from the model palette, so this badge looks the same in all editions.
        theme[GameTargetBadgeRole] = badge with { Fill = Models.Palette.Red, TextColor = Color.White };
    }

    private static void AddText(Theme theme, EditionColors p)
    {
        // Only Caption sets a text colour. The other text roles leave it unset, so they name no
        // colour of their own.
        theme[Roles.Display] = new Style { TextSize = 44f, Bold = true };
        theme[Roles.Title] = new Style { TextSize = 28f, Bold = true };
        theme[Roles.Heading] = new Style { TextSize = 20f, Bold = true };
        theme[Roles.Text] = new Style { TextSize = 16f };
        theme[Roles.Caption] = new Style { TextSize = 13f, TextColor = p.QuietInk };
    }
}
