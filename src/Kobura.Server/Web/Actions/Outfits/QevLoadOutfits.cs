/*
 * Pages through the catalogue in Outfits.All in memory and asks the database only for what the
 * player owns and for the photos of the outfits on the page. Ownership is matched by Outfits.Key,
 * photos by Id.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the outfit shop. Fields: "page", from 0; "gender": f, m or both; "limit", at most 50. Reply: JSON; in outfits that the player doesn't
/// own, j_fk_kx_qev_outfits_id is empty.
/// </summary>
[ReadsOnly]
public sealed class QevLoadOutfits(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int page = ask.Number("page", 0, 1_000_000);
        int limit = ask.Number("limit", 1, 50);
        string gender = ask.Text("gender");
        var owned = await db.Owned(ask.Player.Id, Possession.Outfit);
        var offered = Outfits.All.Where(o => gender == "both" || gender == o.Gender).ToList();
        // Page 2 with limit 20 skips 40 outfits. The largest product, 50,000,000, fits an int, and
        // a page past the end is empty while totalPartners still counts the whole selection.
        var shown = offered.Skip(page * limit).Take(limit).ToList();
        int[] ids = [.. shown.Select(static o => o.Id)];
        var photos = await db.Set<OutfitPhoto>().AsNoTracking().Where(p => ids.Contains(p.Id)).ToDictionaryAsync(static p => p.Id);
        // A photo is shown only while the hash stored with it equals the outfit's present one;
        // otherwise the preview is empty.
        return Reply.Record(new
        {
            totalPartners = offered.Count,
            jsonQevListings = shown.Select(o => new
            {
                id = o.Id,
                outfit_name = o.Name,
                outfit_name_pretty = o.Name,
                outfit_key = o.Gender,
                asset_hash = Outfits.Hash(o.Id),
                outfit_base64_preview = photos.TryGetValue(o.Id, out var photo) && photo.Outfit == Outfits.Hash(o.Id) ? photo.Picture : "",
                outfit_price = o.Price.ToString(CultureInfo.InvariantCulture),
                j_fk_kx_qev_outfits_id = owned.Contains(Outfits.Key(o.Id)) ? Outfits.Key(o.Id) : "",
            }),
        });
    }
}
