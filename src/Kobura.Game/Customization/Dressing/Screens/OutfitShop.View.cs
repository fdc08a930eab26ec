/*
 * Lays out the shop: filter, coins and the photograph button on top, the paged list of offers in
 * the middle and the actions below. Describe is the one place that derives the buttons and the
 * cards' marks from _chosen, so it has to be called after each change to the choice, to ownership
 * or to what is worn.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class OutfitShop
{
    private readonly Tabs _filter = new(["All", "Girls", "Boys"]) { Grow = 1f };
    private readonly Label _coins = Currency.Loyalty.Balance("coins");
    private readonly Button _buy = new("", null, Roles.Primary) { Name = "buy", Grow = 1f };
    private readonly Button _wear = new("Wear it", null, Roles.Primary) { Name = "wear", Grow = 1f };
    private readonly Button _photograph = new("", null, Roles.Button, "camera") { Name = "photograph", Tip = "Take new pictures of all outfits, for everybody" };
    /// <summary>
    /// Created in Content, because it needs this menu and its methods. List restarts it, so Content
    /// must have run before OnStart.
    /// </summary>
    private PagedList<Offer> _list = null!;

    protected override Widget Content()
    {
        static BlankState Nothing() => new("shirt", "Nothing here yet", "This server has no outfits of that kind.");
        _list = new(this, PageSize, LoadPage, Card, Nothing, "The shop can't be reached.") { Grow = 1f };
        _list.List.Name = "outfits";
        PictureCard.SetCellSize(_list.List, hasCaptions: true);
        // Hidden from everybody but admins, as the new pictures replace those that all players
        // see.
        _photograph.Visible = AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.basicUser?.isAdmin() == true;
        return new Column
        {
            Gap = 14f,
            Children =
            {
                new Row { Gap = 14f, Children = { _filter, _coins, _photograph } },
                _list,
                new Row
                {
                    Gap = 10f,
                    Children = { _buy, _wear, new Button("", Customize, Roles.Button, "paint") { Name = "customize", Tip = "Dye what you wear" } },
                },
            },
        };
    }

    /// <summary>
    /// With nothing chosen, both patterns fail and both buttons are hidden. An owned outfit shows
    /// only the button to wear it, which is disabled while it is already worn.
    /// </summary>
    private void Describe()
    {
        (_buy.Visible, _wear.Visible) = (_chosen is { IsOwn: false }, _chosen is { IsOwn: true });
        (_buy.Enabled, _wear.Enabled) = (true, _chosen is { IsWorn: false });
        _buy.Text = _chosen?.Price == "Free" ? "Take it" : "Buy it";
        // Builds the cards anew, since Selected and the caption are set only when a card is made.
        _list.List.Refresh();
    }

    private PictureCard Card(Offer offer) => new(PictureOf(offer), "shirt", offer.Name, Caption(offer), () => Choose(offer))
    {
        Selected = offer == _chosen,
    };

    /// <summary>
    /// Without a photo from the server, the picture is made from the outfit's id and version.
    /// Otherwise the name carries the first 16 characters of the photo's hash, so a new photo isn't
    /// mistaken for the old one.
    /// </summary>
    private PictureSource PictureOf(Offer offer) => offer.PhotoBase64.Length == 0
        ? World.Get<WardrobePictures>().Of(offer.Id, offer.Version)
        : new($"outfit-photo-{offer.Id}-{Ciphers.Sha256(Encoding.ASCII.GetBytes(offer.PhotoBase64))[..16]}", () => Task.FromResult<byte[]?>(Convert.FromBase64String(offer.PhotoBase64)));

    /// <summary>
    /// The first match wins: a free outfit that is owned and worn says "Worn", after a change of
    /// clothes "Yours", and "Free" only before it is taken.
    /// </summary>
    private static string Caption(Offer offer) =>
        offer.IsWorn ? "Worn" : offer.IsOwn ? "Yours" : offer.Price == "Free" ? offer.Price : $"<icon={Currency.Loyalty.Icon}> {offer.Price}";
}
