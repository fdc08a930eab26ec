/*
 * Builds a sample sheet that shows the roles, widgets and icons of the theme together, so that a
 * change to a style can be judged at a glance. Build places four groups side by side, with the
 * icons below. The samples are mostly inert. The names "focused" and "open-dialog" are the
 * exception that matters: OnBuilt finds those two widgets by name, so a name has to change in both
 * places.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class InterfaceGallery
{
    protected override Widget Build() => new Column
    {
        Padding = 16f,
        Gap = 12f,
        Children =
        {
            new Row
            {
                // Grow gives this row the height left over by the icon panel, and Stretch makes
                // its four groups equally high.
                Gap = 12f,
                Across = Align.Stretch,
                Grow = 1f,
                Children = { States(), Texts(), Controls(), Rows() },
            },
            Icons(),
        },
    };

    /// <summary>
    /// A width above 0 is fixed, as 264 for Texts. With 0 the width stays null and Grow becomes 1,
    /// so the panel takes the space the others leave, as Rows does.
    /// </summary>
    private static Panel Part(float width, params Widget[] children) =>
        new() { Width = width > 0f ? width : null, Grow = width > 0f ? 0f : 1f, Children = { new Column { Gap = 10f, Children = { children } } } };

    /// <summary>
    /// The sizes in the sample texts are typed by hand and repeat those in GameTheme.AddText, so
    /// they must be changed along with it. Latin and Cyrillic text stand together to show that the
    /// font covers both.
    /// </summary>
    private static Panel Texts() => Part(
        264f,
        new Label("Hello 44", Roles.Display) { Wrap = false },
        new Label("Title 28", Roles.Title),
        new Label("Heading 20", Roles.Heading),
        new Label("Text 16: The club meets after school. Завтра после уроков."),
        new Label("Caption 13: seen by friends only", Roles.Caption),
        new Label(
            "<b>Rich</b> text with <color=#DB4B86>colour</color>, <size=20>size</size> and <icon=star-full> icons, "
                + "<i>slanted</i>, <u>lined</u>, <mark=#FFE48A>marked</mark>, m<sup>2</sup>, H<sub>2</sub>O")
        {
            Rich = true,
        },
        new Row
        {
            Gap = 8f,
            Margin = new Edges(0f, 4f, 0f, 0f),
            Children = { new Badge("3"), new Badge("NEW"), new Badge("+120"), new Spinner { Size = 26f } },
        },
        new Label("QZ", Roles.Caption),
        Swatches(Palettes.QZ),
        new Label("KX", Roles.Caption),
        Swatches(Palettes.KX));

    /// <summary>
    /// Shows the palette directly, not through the theme, so colours of an edition other than the
    /// current one can be seen too. Surface, Good and Bad are left out.
    /// </summary>
    private static Row Swatches(EditionColors colors) => new()
    {
        Gap = 4f,
        Children =
        {
            new[] { colors.Main, colors.MainTint, colors.Gold, colors.Inset, colors.Line, colors.QuietInk, colors.Ink }
                .Select(static c => new ColorSpot(c)),
        },
    };

    /// <summary>
    /// Covers the button roles, including a disabled one, and one of each input widget with a
    /// preset value where it needs one. The second text field gets its content in OnBuilt.
    /// </summary>
    private static Panel Controls() => Part(
        336f,
        new Row
        {
            Gap = 8f,
            Children = { new Button("Play", null, Roles.Primary, "play") { Grow = 1f }, new Button("Map") { Grow = 1f }, new Button("Later", null, Roles.Quiet) { Grow = 1f } },
        },
        new Row
        {
            Gap = 8f,
            Children = { new Button("Delete", null, Roles.Danger, "trash") { Grow = 1f }, new Button("Locked", null, Roles.Primary, "lock") { Enabled = false, Grow = 1f } },
        },
        new Tabs(["Outfit", "Hair", "Shoes"]),
        new TextField("Search for friends"),
        new TextField { Name = "focused" },
        new DropDown(["Sunny", "Cloudy", "Aurora"]),
        new SettingRow("Music", new Slider(0f, 1f, 0.65f) { Width = 170f }),
        new SettingRow("Show names", new Toggle("", true)),
        new ProgressBar { Value = 0.62f });

    /// <summary>
    /// Goes through the forms of ListRow: with and without end widgets, selected, and with a badge,
    /// a button or an icon at the end. Below them come a card and four tiles, the first selected.
    /// </summary>
    private static Panel Rows() => Part(
        0f,
        new Label("Friends", Roles.Heading),
        new ListRow("person", "Hana Mori", "In the library", null, new Badge("2")),
        new ListRow("person", "Emil Sand", "Plays football") { Selected = true },
        new ListRow("person", "Zoë Laurent", "Offline since yesterday", null, new Button("", null, Roles.Quiet, "chat") { Padding = 8f }),
        new ListRow("gift", "A present from the class", "Open it before Friday"),
        new ListRow("calendar", "Sports day", "Friday after lunch", null, new Icon("forward", 18f)),
        new Panel
        {
            Role = Roles.Card,
            Children =
            {
                new Row
                {
                    Gap = 12f,
                    Children =
                    {
                        new Icon("trophy", 32f),
                        new Column { Gap = 0f, Grow = 1f, Children = { new Label("Last year"), new Label("Second place, 340 points", Roles.Caption) } },
                    },
                },
            },
        },
        new Row { Gap = 8f, Children = { Tile("shirt", true), Tile("hair"), Tile("shoe"), Tile("glasses") } });

    /// <summary>
    /// Grow shares the row evenly among the tiles; the fixed height keeps them equal whatever the
    /// icon.
    /// </summary>
    private static Button Tile(string icon, bool chosen = false) =>
        new("", null, Roles.Tile, icon) { IconSize = 36f, Grow = 1f, Height = 62f, Selected = chosen };

    /// <summary>
    /// Shows the surfaces that otherwise appear only in certain situations: a dialog, an empty
    /// state, a failed state, a tip and two notices. All are built as plain panels and labels, so
    /// they stay visible without being triggered.
    /// </summary>
    private static Widget States() => new Column
    {
        Width = 290f,
        Gap = 12f,
        Children =
        {
            new Panel
            {
                // Takes the dialog look from the theme but cuts its padding from 28 to 16 to fit
                // the narrow column.
                Role = Roles.Dialog,
                Padding = 16f,
                Children =
                {
                    new Column
                    {
                        // "Leave" carries the name "open-dialog", so it opens the real dialog that
                        // this panel imitates.
                        Gap = 8f,
                        Children =
                        {
                            new Label("Leave the class?", Roles.Heading),
                            new Label("Your seat stays free."),
                            new Row
                            {
                                Gap = 8f,
                                Along = Align.End,
                                Children = { new Button("Stay"), new Button("Leave", null, Roles.Primary) { Name = "open-dialog" } },
                            },
                        },
                    },
                },
            },
            new Panel { Padding = 8f, Children = { new BlankState("bag", "Your bag is empty", "Things you find land here.") } },
            new Panel { Grow = 1f, Padding = 8f, Children = { BlankState.Failed(static () => { }) } },
            new Row
            {
                Gap = 8f,
                Children =
                {
                    new Label("Opens the map (M)", Roles.Tip),
                    new Panel { Role = Roles.Success, Padding = new Edges(12f, 7f), Children = { new Label("Saved") } },
                    new Panel { Role = Roles.Failure, Padding = new Edges(12f, 7f), Children = { new Label("Full") } },
                },
            },
        },
    };

    /// <summary>
    /// Reads the names from the current theme, so a newly registered icon appears here without a
    /// change. Each icon has its name as a tip.
    /// </summary>
    private Panel Icons() => new()
    {
        Padding = new Edges(18f, 12f),
        Children =
        {
            new Grid
            {
                // Logo pieces are skipped, as they are layers of letters and not icons in their
                // own right. False sorts before true and the sort is stable, so "sprite-" icons
                // come last and both groups keep their order.
                Columns = 37,
                CellHeight = 26f,
                Gap = 3f,
                Children =
                {
                    Interface.Theme.IconNames.Where(static name => !name.StartsWith("logo-", StringComparison.Ordinal))
                        .OrderBy(static name => name.StartsWith("sprite-", StringComparison.Ordinal))
                        .Select(static name => new Icon(name, 24f) { Anchor = Anchor.Center, Tip = name }),
                },
            },
        },
    };
}
