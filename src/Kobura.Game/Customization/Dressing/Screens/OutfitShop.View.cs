using Kobura.Engine;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class OutfitShop
{
    private const float PictureHeight = 148f;

    private readonly Tabs _filter = new(["All", "Girls", "Boys"]) { Grow = 1f };
    private readonly Label _coins = new("") { Name = "coins", Rich = true, Bold = true, Tip = "Loyalty points" };
    private readonly ScrollList _list = new() { Name = "outfits", CellWidth = 118f, Gap = 10f, RowHeight = PictureHeight + 78f };
    private readonly Widget _state = new();
    private readonly Button _buy = new("", null, Roles.Primary) { Name = "buy", Grow = 1f };
    private readonly Button _wear = new("Wear it", null, Roles.Primary) { Name = "wear", Grow = 1f };

    protected override Widget Content() => new Column
    {
        Gap = 14f,
        Children =
        {
            new Row { Gap = 14f, Children = { _filter, _coins } },
            new Widget { Grow = 1f, Children = { _list, _state } },
            new Row { Children = { _buy, _wear } },
        },
    };

    private void Show(IReadOnlyList<Offer> offers, Widget? state)
    {
        _list.Show(offers, Card);
        _state.Children.Clear();
        if (state is not null)
        {
            _state.Children.Add(state);
        }
    }

    /// <summary>Shows what can be done with the chosen outfit.</summary>
    private void Describe()
    {
        (_buy.Visible, _wear.Visible) = (_chosen is { IsOwn: false }, _chosen is { IsOwn: true });
        (_buy.Enabled, _wear.Enabled) = (true, _chosen is { IsWorn: false });
        _buy.Text = _chosen?.Price == "Free" ? "Take it" : "Buy it";
        _list.Refresh();
    }

    private Button Card(Offer offer) => new("", () => Choose(offer), Roles.Tile)
    {
        Name = offer.Name,
        Selected = offer == _chosen,
        Padding = 6f,
        Children =
        {
            new Column
            {
                Gap = 4f,
                Children =
                {
                    offer.Picture is { } picture
                        ? new Image(picture) { Height = PictureHeight, Fit = Fit.Cover, Radius = 11f }
                        : new Widget { Height = PictureHeight, Children = { new Icon("shirt", 56f) { Anchor = Engine.Anchor.Center } } },
                    new Label(offer.Name) { MostLines = 2, TextSize = 13f, TextAlign = Align.Center },
                    new Label(offer.IsWorn ? "Worn" : offer.IsOwn ? "Yours" : offer.Price == "Free" ? offer.Price : $"<icon=star> {offer.Price}")
                    {
                        Rich = true, Bold = true, TextSize = 13f, TextAlign = Align.Center,
                    },
                },
            },
        },
    };
}
