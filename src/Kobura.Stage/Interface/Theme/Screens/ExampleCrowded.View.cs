/*
 * Lays out a dense shop screen: a bar with the search field on top, and below it the kinds and the
 * grid next to a details panel of fixed width. Widgets whose content changes while the screen is
 * open are held in fields, and Build and Details only put them in place. Card makes the tile for a
 * single item and passes a click on to Choose.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class ExampleCrowded
{
    private readonly TextField _search = new("Search") { Width = 240f };
    private readonly Tabs _kinds = new(["All", "Clothes", "Hair", "Shoes", "Glasses", "Bags", "Party"]);
    /// <summary>
    /// A card from Card has to fit a cell 130 wide and 142 high.
    /// </summary>
    private readonly ScrollList _grid = new() { Name = "grid", RowHeight = 142f, CellWidth = 130f, Gap = 10f };
    /// <summary>
    /// Shares one growing Widget with the grid instead of being a further child of the column,
    /// which would give it a place of its own below the grid.
    /// </summary>
    private readonly BlankState _nothing = new("search", "Nothing found", "Try another word or kind.");
    private readonly Icon _picture = new("shirt", 110f) { Anchor = Anchor.Center };
    /// <summary>
    /// Name and price start empty, so the details show no text for them until an item is filled in.
    /// </summary>
    private readonly Label _name = new("", Roles.Heading);
    /// <summary>
    /// Rich, so that icon tags in the text are drawn as icons, as in the coin labels of the cards.
    /// </summary>
    private readonly Label _price = new("") { Rich = true, Bold = true };
    private readonly ColorPicker _color = new();
    /// <summary>
    /// Created without a click action; the name makes it possible to find the button.
    /// </summary>
    private readonly Button _buy = new("Buy", null, Roles.Primary, "bag") { Name = "buy" };

    protected override Widget Build() => new Column
    {
        Gap = 0f,
        Children =
        {
            new Panel
            {
                Role = Roles.Bar,
                Children =
                {
                    new Row
                    {
                        Gap = 12f,
                        Children =
                        {
                            new Button("", Close, Roles.Quiet, "back") { Name = "back", Padding = 8f },
                            new Label("School shop", Roles.Title) { Grow = 1f },
                            new Badge("Sale until Friday"),
                            new Label("<icon=coin> 1,240") { Rich = true, Bold = true, Margin = new Edges(8f, 0f) },
                            _search,
                        },
                    },
                },
            },
            new Row
            {
                Grow = 1f,
                Gap = 16f,
                Padding = 16f,
                Across = Align.Stretch,
                Children =
                {
                    new Panel { Grow = 1f, Children = { new Column { Gap = 14f, Children = { _kinds, new Widget { Grow = 1f, Children = { _grid, _nothing } } } } } },
                    Details(),
                },
            },
        },
    };

    /// <summary>
    /// The picture card grows and takes the height that the rows below it leave. In the name row
    /// the text column grows instead, which pushes the price to the far end.
    /// </summary>
    private Panel Details() => new()
    {
        Width = 300f,
        Children =
        {
            new Column
            {
                Gap = 10f,
                Children =
                {
                    new Panel { Role = Roles.Card, Grow = 1f, Children = { _picture } },
                    new Row { Gap = 8f, Children = { new Column { Gap = 0f, Grow = 1f, Children = { _name, new Label("Soft cotton, fits everyone", Roles.Caption) } }, _price } },
                    _color,
                    new Row
                    {
                        Gap = 8f,
                        Margin = new Edges(0f, 4f, 0f, 0f),
                        Children =
                        {
                            new Button("", null, Roles.Quiet, "star") { Padding = 8f, Tip = "Remember it" }, new Button("Try on") { Grow = 1f }, _buy,
                        },
                    },
                },
            },
        },
    };

    private Button Card(Item item)
    {
        // Read once, when the card is made. A card made earlier keeps its old look after the
        // choice changes, until its Selected is set or it is made anew.
        bool chosen = item == _chosen;
        // The widget is named after Title, while the visible label shows Word, so looking a card
        // up by its label text can fail.
        return new Button("", () => Choose(item), Roles.Tile)
        {
            Name = item.Title,
            Selected = chosen,
            Children =
            {
                new Column
                {
                    Gap = 2f,
                    Across = Align.Center,
                    Children =
                    {
                        new Icon(item.Icon, 52f) { Margin = new Edges(0f, 8f) },
                        new Label(item.Word) { Wrap = false, TextSize = 15f },
                        new Label($"<icon=coin> {item.Price}", Roles.Caption) { Rich = true },
                    },
                },
            },
        };
    }
}
