using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class OutfitShop
{
    private const float PictureHeight = 148f;

    private readonly Tabs _filter = new(["All", "Girls", "Boys"]) { Grow = 1f };
    private readonly Label _coins = new("") { Name = "coins", Rich = true, Bold = true, Tip = "Loyalty points" };
    private readonly Button _buy = new("", null, Roles.Primary) { Name = "buy", Grow = 1f };
    private readonly Button _wear = new("Wear it", null, Roles.Primary) { Name = "wear", Grow = 1f };
    private PagedList<Offer> _list = null!;

    protected override Widget Content()
    {
        static BlankState Nothing() => new("shirt", "Nothing here yet", "This server has no outfits of that kind.");
        _list = new(this, PageSize, Ask, Card, Nothing, "The shop can't be reached.") { Grow = 1f };
        (_list.List.Name, _list.List.CellWidth, _list.List.Gap, _list.List.RowHeight) = ("outfits", 118f, 10f, PictureHeight + 78f);
        return new Column
        {
            Gap = 14f,
            Children = { new Row { Gap = 14f, Children = { _filter, _coins } }, _list, new Row { Children = { _buy, _wear } } },
        };
    }

    /// <summary>Shows what can be done with the chosen outfit.</summary>
    private void Describe()
    {
        (_buy.Visible, _wear.Visible) = (_chosen is { IsOwn: false }, _chosen is { IsOwn: true });
        (_buy.Enabled, _wear.Enabled) = (true, _chosen is { IsWorn: false });
        _buy.Text = _chosen?.Price == "Free" ? "Take it" : "Buy it";
        _list.List.Refresh();
    }

    private Button Card(Offer offer)
    {
        WantPicture(offer);
        return new("", () => Choose(offer), Roles.Tile)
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
                        new Label(offer.IsWorn ? "Worn" : offer.IsOwn ? "Yours" : offer.Price == "Free" ? offer.Price : $"<icon={Currency.Loyalty.Icon}> {offer.Price}")
                        {
                            Rich = true, Bold = true, TextSize = 13f, TextAlign = Align.Center,
                        },
                    },
                },
            },
        };
    }
}
