/*
 * Loads the hero outfits from the server and adds them to the page's things. FetchHeroOutfits runs
 * as a routine started by the constructor and waits for the list, then for one outfit after
 * another. Show puts the loaded ones before the shelf's own things, and an entry in _unownedPrices
 * makes Wear open the shop instead.
 */
using Kobura.Engine;
using Kobura.Game.Downloads;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class WardrobePage
{
    private const int MostHeroOutfits = 50;

    private readonly List<JSONUniform> _heroOutfits = [];

    private readonly Dictionary<JSONUniform, string> _unownedPrices = [];

    private IEnumerable<Wait> FetchHeroOutfits()
    {
        var listed = WebApi.Ask("qevLoadOutfits", [new("page", "0"), new("gender", "both"), new("limit", $"{MostHeroOutfits}")]);
        yield return Wait.For(listed);
        // A failed request or an unreadable reply counts as an empty list.
        var all = listed.IsCompletedSuccessfully ? Records.TryFromJson<JSONQevListings>(listed.Result.Text)?.jsonQevListings ?? [] : [];
        // False sorts before true, so the player's own outfits load and appear first.
        foreach (var outfit in all.OrderBy(o => !IsMine(o)))
        {
            var fetched = QevAssetManager.loadAsset(outfit.id);
            yield return Wait.For(fetched);
            // An outfit that fails to load is left out and the others go on.
            if (fetched is { IsCompletedSuccessfully: true, Result: { } key })
            {
                var thing = new JSONUniform { key = key, name = outfit.outfit_name_pretty, type = "UNIFORM", textureLink = key };
                _heroOutfits.Add(thing);
                if (!IsMine(outfit))
                {
                    _unownedPrices[thing] = outfit.outfit_price is "0" or "" ? "Free" : $"<icon={Currency.Loyalty.Icon}> {outfit.outfit_price}";
                }
            }
        }

        // Show would clear a search and redraw the shelf for nothing elsewhere. In those cases the
        // outfits appear the next time their shelf is shown.
        if (Interface is not null && _search.Text.Length == 0 && ShelfSlots.Contains("UNIFORM"))
        {
            Show(_shelf);
        }

        // The worn outfit counts as the player's, as heroes get their first one without a purchase.
        bool IsMine(JSONQevListings.JSONQevListing outfit) => outfit.j_fk_kx_qev_outfits_id.Length > 0 || OutfitKeys.HeroIdOf(_read().uniform_KEY) == outfit.id;
    }
}
