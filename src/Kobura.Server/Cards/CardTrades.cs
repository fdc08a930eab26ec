/*
 * Takes a trade of two cards from the offer to the exchange. Start records the offer and sends a
 * letter, the partner accepts with a card or declines through Act, and the opener finalizes or
 * cancels an accepted trade there, or removes an unanswered or declined one with Delete. Act and
 * Delete enter through Open, which locks the trade. The cards stay with their owners until Swap,
 * so TradableCard counts promises beforehand and Swap checks both stocks again. Of and Card only
 * read, and show trades and their cards to the client.
 */
using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

/// <summary>
/// Trades of one card for another. The opener offers a card, the partner answers with one, and the opener closes the trade. Then both cards change
/// hands, or none does. Methods that change something need a transaction.
/// </summary>
public sealed class CardTrades(
    KoburaDb db, CardAccounts accounts, CardCollection cards, Wording wording, Letters letters, ListedPlayers players, RateLimits rates, TimeProvider time)
{
    private const int MostListed = 100, MostOpenTrades = 20, MostNewPerHour = 60, MostNameLetters = 40;
    private const string Gone = "This trade is over";

    private DateTime Now => time.GetUtcNow().UtcDateTime;

    private DbSet<CardTrade> All => db.Set<CardTrade>();

    /// <summary>Leaves out trades that blocked players have opened, unless the player has already answered with a card.</summary>
    public async Task<TCG_JSONTrades> Of(long player)
    {
        // Open trades that are the player's own or already answered come first, then those opened
        // by acquaintances who aren't blocked, then the latest changes. The order matters because
        // everything after the first MostListed is cut off.
        var trades = await All.AsNoTracking()
            .Where(t => t.OpenerId == player
                || (t.PartnerId == player && !t.IsArchived && t.PartnerCard != "")
                || (t.PartnerId == player && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == t.OpenerId && a.IsBlocked)))
            .OrderByDescending(t => !t.IsArchived && (t.OpenerId == player || t.PartnerCard != ""))
            .ThenByDescending(t => db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == t.OpenerId && !a.IsBlocked))
            .ThenByDescending(static t => t.Updated).Take(MostListed).ToListAsync();
        // OfType drops the null ids of deleted accounts.
        long[] ids = [.. trades.SelectMany(static t => new[] { t.OpenerId, t.PartnerId }).OfType<long>().Distinct()];
        var listed = await players.Of(player, ids);
        return new TCG_JSONTrades { jsonTCGTrades = [.. trades.Select(t => Show(t, player, listed))] };
    }

    public async Task Start(Player player, string cardId, string name, long partner)
    {
        // Creates the account if needed, so that the player has cards before one is looked up.
        await accounts.Of(player.Id);
        var card = await TradableCard(player.Id, cardId);
        if (partner == player.Id || !await db.RealPlayers.AnyAsync(p => p.Id == partner))
        {
            throw new Refusal("Trade Partner cannot be empty");
        }

        // The hourly limit is only asked if the number of open trades allows another one.
        if (await All.Where(CardTrade.IsOpen).CountAsync(t => t.OpenerId == player.Id) >= MostOpenTrades
            || !rates.Allows($"trade {player.Id}", MostNewPerHour, MostNewPerHour, TimeSpan.FromHours(1)))
        {
            throw new Refusal("Finish some of your trades first");
        }

        string clean = wording.Clean(name, static _ => false);
        if (wording.ReasonToRefuseName(clean) is { } why)
        {
            throw new Refusal(why);
        }

        // An empty name is fine even for players who may not chat; the trade then takes the name
        // of its card.
        if (clean.Length > MostNameLetters || (clean.Length > 0 && !player.MayChat))
        {
            throw new Refusal("This name can't be used");
        }

        if (clean.Length > 0 && await letters.IsUnwantedStranger(partner, player.Id))
        {
            // Strangers could use the name to send a message.
            clean = "";
        }

        All.Add(new CardTrade
        {
            Name = clean.Length > 0 ? clean : CardDesign.Find(card.Card)!.Name,
            OpenerId = player.Id,
            PartnerId = partner,
            OpenerCard = card.Card,
            Status = TradeStatuse.TRADE_IN_PROGRESS,
            Created = Now,
            Updated = Now,
        });
        await letters.Send(partner, player.Id, TCG_JSONTrade.LetterKind, "Wants to swap a card with you");
    }

    /// <param name="seen">Id of the partner's card to which the opener has agreed; see <see cref="Card"/>.</param>
    public async Task Act(Player player, string id, TradeStatuse wish, string cardId, string seen)
    {
        // Open admits only the two sides of the trade, so whoever isn't the opener is the partner.
        var trade = await Open(player.Id, id);
        bool isOpener = trade.OpenerId == player.Id;
        switch (wish)
        {
            // The two states after "is" form one pattern, so the role is checked for both. A
            // partner who has accepted must decline before offering another card, since accepting
            // twice ends in the default case.
            case TradeStatuse.TRADE_ACCEPTED when !isOpener && trade.Status is TradeStatuse.TRADE_IN_PROGRESS or TradeStatuse.TRADE_DECLINED:
                await accounts.Of(player.Id);
                // PartnerCard is empty in both states allowed here, so this trade doesn't count as
                // a promise against itself.
                trade.PartnerCard = (await TradableCard(player.Id, cardId)).Card;
                break;
            // The partner may also take back an acceptance. Clearing the card frees the promised
            // copy for other trades.
            case TradeStatuse.TRADE_DECLINED when !isOpener && trade.Status is TradeStatuse.TRADE_IN_PROGRESS or TradeStatuse.TRADE_ACCEPTED:
                trade.PartnerCard = "";
                break;
            // Must stand before the next case, which would match as well. If the opener saw
            // "12-other-fox" and the partner has since declined and accepted with an owl, the ids
            // differ and nothing is swapped.
            case TradeStatuse.TRADE_FINALIZED when isOpener && trade.Status == TradeStatuse.TRADE_ACCEPTED && seen != OtherCard(trade):
                throw new Refusal("Your partner offers another card now");
            case TradeStatuse.TRADE_FINALIZED when isOpener && trade.Status == TradeStatuse.TRADE_ACCEPTED:
                // Comes before the trade is closed: if a card is missing, Swap throws and the
                // lines that archive the trade and set its status aren't reached.
                await Swap(trade);
                trade.IsArchived = true;
                break;
            // Nothing has to be given back, as no card has moved yet. An unanswered trade can't be
            // cancelled here; the opener removes it with Delete.
            case TradeStatuse.TRADE_CANCELLED when isOpener && trade.Status == TradeStatuse.TRADE_ACCEPTED:
                trade.IsArchived = true;
                break;
            default:
                throw new Refusal(Gone);
        }

        // Status still holds the old stage here, so this has to run before the assignment below.
        // Only a trade that was waiting for an answer can have been the reason for the letter.
        if (trade.Status == TradeStatuse.TRADE_IN_PROGRESS)
        {
            await WithdrawLetter(trade);
        }

        (trade.Status, trade.Updated) = (wish, Now);
    }

    public async Task Delete(long player, string id)
    {
        var trade = await Open(player, id);
        // An accepted trade can't be deleted, only finalized or cancelled, so it stays visible to
        // the partner who has promised a card.
        if (trade.OpenerId != player || trade.Status is not (TradeStatuse.TRADE_IN_PROGRESS or TradeStatuse.TRADE_DECLINED))
        {
            throw new Refusal(Gone);
        }

        All.Remove(trade);
        await WithdrawLetter(trade);
    }

    /// <summary>
    /// Accepts two kinds of id: that of a card in a trade, and the plain number of a card that the
    /// player owns. An id that fits neither gives an empty page instead of a refusal.
    /// </summary>
    public async Task<TCG_JSONCards> Card(long player, string id)
    {
        // The id of a card in a trade consists of the trade, the side and the card, such as "12-mine-fox". So an id always means the same card.
        string[] parts = id.Split('-', 3);
        TCG_JSONCard? card = null;
        // The split stops at three parts, so a key with hyphens stays whole: "12-mine-red-fox"
        // ends in "red-fox".
        if (parts.Length == 3 && long.TryParse(parts[0], CultureInfo.InvariantCulture, out long number))
        {
            var trade = await All.AsNoTracking().SingleOrDefaultAsync(t => t.Id == number && (t.OpenerId == player || t.PartnerId == player));
            // The whole id must match a card that is in the trade now. This keeps a player from
            // looking up any key through a trade, and an id of a card that the partner has
            // replaced finds nothing.
            card = trade is not null && (id == OwnCard(trade) || id == OtherCard(trade)) ? CardDesign.Find(parts[2])?.ToCard() : null;
            card?.card_count = 1;
        }
        else if (long.TryParse(id, CultureInfo.InvariantCulture, out number)
            && await db.Set<OwnedCard>().AsNoTracking().SingleOrDefaultAsync(c => c.Id == number && c.PlayerId == player) is { } owned)
        {
            card = CardDesign.Find(owned.Card) is { } design ? CardCollection.Show(design, owned) : null;
        }

        return new TCG_JSONCards { jsonTCGCards = card is null ? [] : [card], totalElements = card is null ? 0 : 1, totalPages = 1 };
    }

    private async Task<CardTrade> Open(long player, string id)
    {
        // NumberStyles.None allows digits only, so the number is never negative and the lock below
        // stays in the range kept for trades.
        if (!long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out long number))
        {
            throw new Refusal(Gone);
        }

        // Locks the trade. Positive numbers lock players, and small negative ones battles.
        await db.Lock(-1_000_000_000_000L - number);
        // Read after the lock, so the change of an earlier holder is seen. Unknown, closed and
        // other players' trades all get the same refusal.
        return await All.Where(CardTrade.IsOpen).SingleOrDefaultAsync(t => t.Id == number && (t.OpenerId == player || t.PartnerId == player))
            ?? throw new Refusal(Gone);
    }

    private async Task<OwnedCard> TradableCard(long player, string cardId)
    {
        var card = await cards.Own(player, cardId);
        // Counts the open trades in which the player has promised this design, on either side.
        // With three copies of a starter card two are spare, so one promise leaves room for
        // another, but two don't.
        int promised = await All.Where(CardTrade.IsOpen).CountAsync(
            t => (t.OpenerId == player && t.OpenerCard == card.Card) || (t.PartnerId == player && t.PartnerCard == card.Card));
        return card.IsForTrade && CardCollection.SpareCount(card) > promised ? card : throw new Refusal("This card can't be traded now");
    }

    private async Task Swap(CardTrade trade)
    {
        // Both ids are set, because Open finds only trades that fit IsOpen.
        var (opener, partner) = (trade.OpenerId!.Value, trade.PartnerId!.Value);

        // The opener is locked already. Waiting for the partner's lock could cause a deadlock.
        if (db.Database.IsNpgsql() && !await db.Database.SqlQuery<bool>($"SELECT pg_try_advisory_xact_lock({partner}) AS \"Value\"").SingleAsync())
        {
            // The attempt to lock returns at once if somebody else holds the partner's lock, so
            // the opener is asked to retry. A lock that was gained lasts until the transaction
            // ends.
            throw new Refusal("Wait a moment, then try it again");
        }

        // Both cards are looked up before either is taken, so a missing one stops the swap while
        // both stocks are untouched.
        var (mine, theirs) = (await Spare(opener, trade.OpenerCard), await Spare(partner, trade.PartnerCard));
        CardCollection.Take(mine);
        CardCollection.Take(theirs);
        await cards.Give(opener, trade.PartnerCard);
        await cards.Give(partner, trade.OpenerCard);
    }

    /// <summary>
    /// A promise doesn't reserve the copy itself, so the spare count is checked anew at the moment
    /// of the swap.
    /// </summary>
    private async Task<OwnedCard> Spare(long player, string card) =>
        await db.Set<OwnedCard>().SingleOrDefaultAsync(c => c.PlayerId == player && c.Card == card) is { } owned && CardCollection.SpareCount(owned) > 0
            ? owned
            : throw new Refusal("One of the two cards isn't there any more");

    /// <summary>All trades that a player offers to another share one letter. It stays while one of them waits for an answer.</summary>
    private async Task WithdrawLetter(CardTrade trade)
    {
        // This trade is left out by its id, because its new status or its removal isn't saved yet
        // and the database would still count it as waiting.
        if (!await All.AnyAsync(t => t.Id != trade.Id && t.OpenerId == trade.OpenerId && t.PartnerId == trade.PartnerId && !t.IsArchived
            && t.Status == TradeStatuse.TRADE_IN_PROGRESS))
        {
            await letters.Withdraw(trade.PartnerId!.Value, trade.OpenerId!.Value, TCG_JSONTrade.LetterKind);
        }
    }

    /// <summary>
    /// In these ids "mine" means the opener's card and "other" the partner's, no matter who is
    /// looking, so both sides use the same id for a card.
    /// </summary>
    private static string OwnCard(CardTrade trade) => $"{Text(trade.Id)}-mine-{trade.OpenerCard}";

    private static string OtherCard(CardTrade trade) => trade.PartnerCard.Length > 0 ? $"{Text(trade.Id)}-other-{trade.PartnerCard}" : "";

    private static TCG_JSONTrade Show(CardTrade trade, long viewer, Dictionary<long, ListedPlayer> listed)
    {
        // A trade that lost a player before it was closed is shown as cancelled and archived,
        // although its record stays as it is.
        bool isBroken = trade is { IsArchived: false } && (trade.OpenerId is null || trade.PartnerId is null);
        var status = isBroken ? TradeStatuse.TRADE_CANCELLED : trade.Status;
        string id = trade.Id.ToString(CultureInfo.InvariantCulture);
        var (opener, partner) = (listed.GetValueOrDefault(trade.OpenerId ?? 0), listed.GetValueOrDefault(trade.PartnerId ?? 0));
        // The trade's own name is hidden if the opener is gone or blocked, since the opener wrote
        // it. Of the two agreement fields, an accepted trade sets only the partner's, and a
        // finalized one sets both.
        return new TCG_JSONTrade
        {
            id = id,
            trade_name = opener is null or { Ties: Ties.Blocked } ? ListedPlayer.Nameless : trade.Name,
            is_this_my_trade = trade.OpenerId == viewer ? "1" : "",
            user_id_mine = Text(trade.OpenerId),
            user_name_mine = opener?.Name ?? "",
            card_id_mine = OwnCard(trade),
            card_name_mine = CardDesign.Find(trade.OpenerCard)?.Name ?? "",
            user_id_other_player = Text(trade.PartnerId),
            user_name_other_player = partner?.Name ?? "",
            card_id_other_player = OtherCard(trade),
            card_name_other_player = CardDesign.Find(trade.PartnerCard)?.Name ?? "",
            trade_agreed_me = status == TradeStatuse.TRADE_FINALIZED ? "1" : "0",
            trade_agreed_other_player = status is TradeStatuse.TRADE_ACCEPTED or TradeStatuse.TRADE_FINALIZED ? "1" : "0",
            trade_status = status.ToString(),
            archived = trade.IsArchived || isBroken ? 1 : 0,
            last_update = Date(trade.Updated),
            date = Date(trade.Created),
        };
    }

    private static string Text(long? number) => number?.ToString(CultureInfo.InvariantCulture) ?? "";

    private static string Date(DateTime time) => time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
}
