/*
 * Sells outfits for loyalty points and lets the player try them on, buy them, wear them and go on
 * to dye them. Choosing a card sets _chosen, refreshes the buttons through Describe and dresses
 * the avatar for a trial that isn't saved; only Wear writes the outfit to the save. Buy, Wear and
 * Describe all work on _chosen, while downloads and server calls finish later in routines or
 * callbacks. Those therefore hold on to the offer they began with, or check that it is still the
 * chosen one.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization.Dyeing;
using Kobura.Game.Downloads;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

[Screen("outfit-shop")]
[MenuDoor("Outfit shop", "gift", "New clothes for your loyalty points", Order = 60, IsForTallAvatars = true, Group = MenuGroup.You)]
public sealed partial class OutfitShop : SideMenu
{
    private const int PageSize = 20, MostPhotographedOutfits = 50;

    /// <summary>
    /// Indexed by the selected tab of _filter, so the order must match its tabs: All, Girls, Boys.
    /// PhotographAll also relies on the first entry covering both.
    /// </summary>
    private static readonly string[] Genders = ["both", "f", "m"];

    /// <summary>
    /// One Offer for each listing id, kept across reloads. OfferOf updates the same object, so a
    /// purchase that finishes after a reload still marks the offer that the list shows.
    /// </summary>
    private readonly Dictionary<int, Offer> _offers = [];
    private Offer? _chosen;

    protected override string Title => "Outfit shop";

    protected override string Icon => "gift";

    protected override string View => "UNIFORM";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views => ViewsOfClothes;

    protected override void OnStart()
    {
        _filter.Changed = _ => List();
        _buy.Clicked = Buy;
        _photograph.Clicked = () => Interface.Open<OutfitPhotosDialog>(d => d.Agreed = background => StartRoutine(PhotographAll(background)));
        _wear.Clicked = () => Wear();
        List();
    }

    protected override void OnHidden()
    {
        // TryOn may have left the avatar in an outfit that was never saved, so its display is
        // renewed on leaving.
        MenuAvatar.Show(World);
        base.OnHidden();
    }

    private void List()
    {
        // Has to come before Choose(null), which clears the field tested here. Without a choice
        // there is no trial outfit to take off.
        if (_chosen is not null)
        {
            MenuAvatar.Show(World);
        }

        Choose(null);
        AskForCoins();
        _list.Restart();
    }

    /// <summary>
    /// If the reply fails or holds no whole number, the purse and the label stay as they were.
    /// </summary>
    private void AskForCoins() => WebApi.Ask(this, "getUsersQevCoins", null, reply =>
    {
        if (reply.IsOk && int.TryParse(reply[1], CultureInfo.InvariantCulture, out int coins))
        {
            Purse.Take(coins);
            ShowCoins();
        }
    });

    private void ShowCoins() => _coins.Text = Currency.Loyalty.Text(AllStaticMemberVariable.PLAYER_LOYALTY);

    /// <summary>Only the game's own thread creates the offers, as several pages can load at the same time.</summary>
    private Task<Page<Offer>?> LoadPage(int page)
    {
        // Bridges two worlds: the list awaits a task, while the steps that build the offers run as
        // a routine. The task is completed from within that routine.
        var answer = new TaskCompletionSource<Page<Offer>?>();
        StartRoutine(Steps());
        return answer.Task;

        IEnumerable<Wait> Steps()
        {
            var listed = Load(page, Genders[_filter.Index]);
            yield return Wait.For(listed);
            // Null stands for a failed request or a reply that can't be parsed. The total comes
            // from the server, as one page can't tell it.
            answer.SetResult(listed is { IsCompletedSuccessfully: true, Result: { } got } ? new([.. got.jsonQevListings.Select(OfferOf)], got.totalPartners) : null);
        }
    }

    private static async Task<JSONQevListings?> Load(int page, string gender)
    {
        var reply = await WebApi.Ask("qevLoadOutfits",
        [
            new("page", page.ToString(CultureInfo.InvariantCulture)), new("gender", gender), new("limit", PageSize.ToString(CultureInfo.InvariantCulture)),
        ]).ConfigureAwait(false);
        return Records.TryFromJson<JSONQevListings>(reply.Text);
    }

    /// <summary>
    /// Turns a listing into its lasting Offer. A price of "0" or "" becomes "Free", the exact word
    /// that Describe and Caption compare with, while "250" stays "250". The outfit counts as owned
    /// if the listing's j_fk_kx_qev_outfits_id isn't empty.
    /// </summary>
    private Offer OfferOf(JSONQevListings.JSONQevListing listing)
    {
        var offer = _offers.GetValueOrDefault(listing.id) ?? (_offers[listing.id] = new Offer(listing.id, listing.outfit_name_pretty));
        offer.PhotoBase64 = listing.outfit_base64_preview;
        (offer.Version, offer.Price, offer.IsOwn) = (listing.asset_hash,
            listing.outfit_price is "0" or "" ? "Free" : listing.outfit_price, listing.j_fk_kx_qev_outfits_id.Length > 0);
        return offer;
    }

    private static EquippedKoburaTransfer With(string outfit)
    {
        var look = EquippedKoburaTransfer.Mine();
        look.uniformTexture_KEY = outfit;
        return look;
    }

    private void Choose(Offer? offer)
    {
        _chosen = offer;
        Describe();
        if (offer is not null)
        {
            StartRoutine(TryOn(offer));
        }
    }

    private IEnumerable<Wait> TryOn(Offer offer)
    {
        var fetched = QevAssetManager.loadAsset(offer.Id);
        yield return Wait.For(fetched);
        // The player may have chosen another card during the download. Without this check, a slow
        // download could dress the avatar in an outfit that is no longer selected.
        if (_chosen != offer)
        {
            yield break;
        }

        if (fetched.Result is { } key && Avatar.Own(World) is { } avatar)
        {
            avatar.Object.Dress(With(key));
        }
        else if (fetched.Result is null)
        {
            Interface.Notice("This outfit can't be had now", Roles.Failure);
        }
    }

    private void Buy()
    {
        // The button is visible only while an offer that isn't owned is chosen, so _chosen isn't
        // null here. The local variable keeps the purchase tied to this offer if the choice
        // changes before the reply.
        var offer = _chosen!;
        // Blocks a second click while the purchase runs. Describe enables the button again,
        // whatever the outcome.
        _buy.Enabled = false;
        Purse.Buy(this, "qevPurchaseOutfit", [new("id", offer.Id.ToString(CultureInfo.InvariantCulture))], isBought =>
        {
            offer.IsOwn |= isBought;
            Describe();
            ShowCoins();
            if (isBought)
            {
                MenuAvatar.Play(World, "cheer");
            }
        });
    }

    /// <summary>
    /// Dyeing works on what is worn, so an owned outfit is put on first and the dye screen opens
    /// only if that succeeds. With no choice, or with an outfit that isn't owned, it opens at once
    /// for the current clothes.
    /// </summary>
    private void Customize()
    {
        if (_chosen is { IsOwn: true, IsWorn: false })
        {
            Wear(Go);
        }
        else
        {
            Go();
        }

        void Go() => Open(World, ClothTree.Entrance, this);
    }

    /// <summary>
    /// Saves the chosen outfit as the player's uniform and then calls done. If the asset can't be
    /// had, the save stays untouched and done isn't called.
    /// </summary>
    private void Wear(Action? done = null)
    {
        var offer = _chosen!;
        var fetched = QevAssetManager.loadAsset(offer.Id);
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.For(fetched);
            if (fetched.Result is { } key)
            {
                SaveGame.Instance.getKoburasEquipment().uniform_KEY = key;
                SaveGame.Instance.autoSaveReturn();
                QuessaStatistics.Instance.postLook();
                MenuAvatar.Show(World);
                MenuAvatar.Play(World, "cheer");
                Describe();
                done?.Invoke();
            }
            else
            {
                Interface.Notice("This outfit can't be had now", Roles.Failure);
            }
        }
    }

    private IEnumerable<Wait> PhotographAll(Color background)
    {
        _photograph.Enabled = false;
        var listed = WebApi.Ask("qevLoadOutfits", [new("page", "0"), new("gender", Genders[0]), new("limit", $"{MostPhotographedOutfits}")]);
        yield return Wait.For(listed);
        // A failed request or an unreadable reply gives an empty list, so the loop is skipped and
        // the closing notice reports 0 pictures.
        var all = listed.IsCompletedSuccessfully ? Records.TryFromJson<JSONQevListings>(listed.Result.Text)?.jsonQevListings ?? [] : [];
        int done = 0;
        // Goes one outfit at a time and stops at the first picture or upload that fails. If the
        // seventh of 12 fails, done is 6 and the notice says that it stopped after 6 pictures.
        foreach (var outfit in all)
        {
            var taken = World.Get<WardrobePictures>().Of(outfit.id, outfit.asset_hash, background).Fetch();
            yield return Wait.For(taken);
            if (taken is not { IsCompletedSuccessfully: true, Result: { } picture })
            {
                break;
            }

            var sent = WebApi.Ask("uploadNewQevAssetOutfit", [new("id", outfit.id.ToString(CultureInfo.InvariantCulture)), new("base64_preview", Convert.ToBase64String(picture))]);
            yield return Wait.For(sent);
            if (sent is not { IsCompletedSuccessfully: true, Result.IsOk: true })
            {
                break;
            }

            done++;
        }

        _photograph.Enabled = true;
        // An empty list also has done equal to its count, so the second test keeps it from passing
        // as a success.
        bool isWhole = done == all.Count && done > 0;
        Interface.Notice(isWhole ? $"{done} outfits have new pictures" : $"It stopped after {done} pictures", isWhole ? Roles.Success : Roles.Failure);
        List();
    }

    private sealed record Offer(int Id, string Name)
    {
        public string Price { get; set; } = "";

        public bool IsOwn { get; set; }

        public string Version { get; set; } = "";

        /// <summary>Empty if the server has no picture; the game takes one itself then.</summary>
        public string PhotoBase64 { get; set; } = "";

        /// <summary>
        /// Read from the save each time, so it follows Wear without being set. The underscore after
        /// the id matters: without it, outfit 1 would also match the key of outfit 12.
        /// </summary>
        public bool IsWorn => SaveGame.Instance.getKoburasEquipment().uniform_KEY.StartsWith($"{OutfitKeys.HeroPrefix}{Id}_", StringComparison.Ordinal);
    }
}
