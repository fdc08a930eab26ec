/*
 * Takes one bar's price from the player's card account, draws a random design of that rarity, and
 * gives it through CardCollection. Three draws in four are limited to designs the player lacks, as
 * long as there are any.
 */
using System.Security.Cryptography;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Turns a full experience bar into a card of the bar's rarity. Field: "rarity", a <see cref="RarityType"/>. Reply: a <see cref="TCG_JSONCards"/> with
/// the card alone, or NOT_ENOUGH†.
/// </summary>
[Once]
public sealed class GetRewardRandomCard(KoburaDb db, CardAccounts accounts, CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!Enum.TryParse<RarityType>(ask.Text("rarity"), out var rarity) || !Enum.IsDefined(rarity))
        {
            throw new Refusal("There is no such card");
        }

        long player = ask.Player.Id;
        var account = await accounts.Of(player);
        // The rarity's number is the index of its bar. The change is made in a copy, which is
        // assigned back below. Only the price goes: with a limit of 100, a bar at 130 keeps 30.
        int[] bars = [.. account.Bars];
        if (bars[(int)rarity] < CardRewards.LimitOf(rarity))
        {
            return Reply.Fields("NOT_ENOUGH", "");
        }

        bars[(int)rarity] -= CardRewards.LimitOf(rarity);
        account.Bars = bars;
        var owned = await db.Set<OwnedCard>().Where(c => c.PlayerId == player && c.Count > 0).Select(static c => c.Card).ToListAsync();
        var all = CardDesign.All.Where(c => c.Rarity == rarity).ToList();
        var missing = all.Where(c => !owned.Contains(c.Key)).ToList();

        // GetInt32(4) yields 0 to 3. With 4 of 10 designs missing, a new one comes in 3/4 + 1/4 ×
        // 4/10 = 85% of draws.
        var drawn = missing.Count > 0 && RandomNumberGenerator.GetInt32(4) > 0 ? missing : all;
        var design = drawn[RandomNumberGenerator.GetInt32(drawn.Count)];
        var card = await cards.Give(player, design.Key);
        await db.SaveChangesAsync();
        return Reply.Record(new TCG_JSONCards { jsonTCGCards = [CardCollection.Show(design, card)], totalElements = 1, totalPages = 1 });
    }
}
