/*
 * Builds the shop's three tabs and the cards of its goods. Content puts the goods, the treasure
 * wheel and the ways to earn on three pages, of which the chosen tab shows one. Row makes a card
 * from a ShopItem, and its button leads through Offer to Buy. The widgets that change while the
 * shop is open are kept in fields.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Economy;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

public sealed partial class SmallShop
{
    /// <summary>
    /// Each level of this item is another uniform, so its card shows the next uniform in place of
    /// an icon.
    /// </summary>
    private const string NextUniformItem = "UNLOCK_OUTFIT";

    private readonly Label _gold = Currency.Gold.Balance("gold"), _gems = Currency.Gems.Balance("gems"),
        _surprises = new() { Name = "surprises", Rich = true, Verbatim = true, Bold = true, Wrap = false, Tip = "Surprises: open them in your bag" };
    private readonly Column _rows = new() { Gap = 8f };
    private readonly Roulette _roulette = new() { Name = "roulette", Grow = 1f };
    private readonly Label _won = new("", Roles.Heading) { Name = "won", TextAlign = Align.Center, MinHeight = 30f };
    /// <summary>
    /// The two buttons take turns. _stop starts hidden, since there is no wheel to stop before a
    /// prize is drawn.
    /// </summary>
    private readonly Button _spin = new("Read a tip and turn it", null, Roles.Primary, "video") { Name = "spin" },
        _stop = new("Stop", null, Roles.Primary, "stop") { Name = "stop", Visible = false };

    protected override Widget Content()
    {
        var tabs = new Tabs(["Shop", "Treasure wheel", "Earn more"]) { Name = "shop-tabs" };
        // Stands in for the goods until their answer arrives and the rows are cleared.
        _rows.Children.Add(new Spinner());
        // In the order of the tab names, because the index of the tab picks the page. The first
        // page starts visible, so the other two must start hidden.
        Widget[] pages =
        [
            new ScrollView { Children = { _rows } },
            new Column { Gap = 8f, Anchor = Anchor.Fill, Visible = false, Children = { _roulette, _won, _spin, _stop } },
            new Column
            {
                Gap = 8f,
                Visible = false,
                Children =
                {
                    new Label("Gold and gems can't be bought. You get them here:"),
                    Tip("gift", "Gifts", "Their clocks run on while you are away"),
                    Tip("wheel", "Treasure wheel", "One turn for each tip that you read to its end"),
                    Tip("sword", "Mushroom island", "Monsters leave gold and chests"),
                    Tip("trophy", "The week's best", "Each wave that you beat brings a gem on Monday, ten a day"),
                },
            },
        ];
        tabs.Changed = index =>
        {
            AudioManagerArchive.Instance.playAudioClickVW();
            for (int i = 0; i < pages.Length; i++)
            {
                pages[i].Visible = i == index;
            }
        };
        return new Column { Gap = 12f, Children = { new Row { Gap = 18f, Children = { _gold, _gems, _surprises } }, tabs, new Widget { Grow = 1f, Children = { pages } } } };
    }

    private Panel Row(ShopItem item)
    {
        // A levelMax of 0 marks goods without levels, which can be bought again and again and are
        // never sold out.
        bool isSold = item.levelMax > 0 && item.levelCurrent >= item.levelMax;
        // The price grows with the level: at a base of 50 and level 2, the step to level 3 costs
        // 150.
        int price = item.levelMax == 0 ? item.price : item.price * (item.levelCurrent + 1);
        // Any icon other than the gem counts as gold.
        var paid = item.gemPurchaseTypeIcon == "gem" ? Currency.Gems : Currency.Gold;
        string text = item.levelMax == 0 ? item.textDescribtion : $"{item.levelCurrent} / {item.levelMax}";
        // A sold-out item gets null for its button, so there is nothing to press.
        var card = GoodCard.Of(PictureOf(item), item.textTitle, item.textDescribtion, isSold
            ? null
            : GoodCard.PriceButton(item.optionItem, paid, price, pressed => Offer(World, item.textTitle, paid, price, () => Buy(item, pressed))));
        if (item.levelMax > 0)
        {
            card.Find<Column>()!.Children.Add(new Label(text, Roles.Caption) { Name = "levels-" + item.optionItem, Verbatim = true });
        }

        return card;
    }

    /// <summary>
    /// levelCurrent is the level already owned, so the uniform on offer is one further: at level 3
    /// it is number 4. Null for other goods, and when no uniform is found for the key.
    /// </summary>
    private static JSONUniform? UniformOf(ShopItem item) => item.optionItem == NextUniformItem ? Wearables.Find(SmallUniforms.KeyInShop(item.levelCurrent + 1)) : null;

    private Widget PictureOf(ShopItem item) =>
        UniformOf(item) is { } uniform
            ? new FetchedPicture(World.Get<WardrobePictures>().Of(uniform), item.icon)
            {
                Name = "next-uniform", Width = 84f, Height = 111f, Fit = Fit.Cover, Radius = 10f,
            }
            : new Icon(item.icon, 28f);

    /// <summary>
    /// The empty widget takes the place that the price button has on goods.
    /// </summary>
    private static Panel Tip(string icon, string title, string text) => GoodCard.Of(icon, title, text, new Widget());
}
