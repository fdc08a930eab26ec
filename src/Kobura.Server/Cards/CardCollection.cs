/*
 * Keeps the cards of players, their decks and their marks for trade, and turns them into pages for
 * the client. One OwnedCard stands for all copies of a design that a player has, so its marks hold
 * for the whole stack. Give counts up and Take counts down, and a record stays behind at zero,
 * which is why lookups ask for a Count above zero. Nothing here saves: changes wait in the context
 * for the caller.
 */
using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

/// <summary>
/// The cards and decks of players. All players begin with the same cards and always keep them. Methods that change something need a transaction.
/// </summary>
public sealed class CardCollection(KoburaDb db)
{
    private DbSet<OwnedCard> All => db.Set<OwnedCard>();

    public void GiveFirstCards(long player)
    {
        // The index counts starter cards only, so the first HandSize of them form the deck and the
        // rest stay outside it.
        foreach (var (i, design) in CardDesign.All.Where(static c => c.IsStarterCard).Index())
        {
            All.Add(new OwnedCard { PlayerId = player, Card = design.Key, Count = 1, IsInDeck = i < CardBoard.HandSize, Since = DateTime.UtcNow });
        }
    }

    /// <summary>
    /// Copies that may be given away. One copy of a starter card is held back: three copies leave
    /// two spare, and a single one leaves none. Of other cards, all copies are spare.
    /// </summary>
    public static int SpareCount(OwnedCard owned) => owned.Count - (CardDesign.Find(owned.Card) is { IsStarterCard: true } ? 1 : 0);

    public async Task<OwnedCard> Give(long player, string card)
    {
        // Looks among the tracked records first, because a query does not find a record that was
        // added but not yet saved. Without this, giving a new card twice before a save would add
        // two records, and Page needs one per design.
        var owned = All.Local.FirstOrDefault(c => c.PlayerId == player && c.Card == card)
            ?? await All.SingleOrDefaultAsync(c => c.PlayerId == player && c.Card == card)
            ?? All.Add(new OwnedCard { PlayerId = player, Card = card, Since = DateTime.UtcNow }).Entity;
        owned.Count++;
        return owned;
    }

    /// <summary>
    /// The caller must have checked that a copy is spare. The marks are only ever cleared here: a
    /// starter card that goes from two copies to one stays in the deck but is no longer for trade.
    /// </summary>
    public static void Take(OwnedCard owned)
    {
        owned.Count--;
        owned.IsInDeck &= owned.Count > 0;
        owned.IsForTrade &= SpareCount(owned) > 0;
    }

    /// <summary>
    /// The id is that of the record, not the key of the design. An unreadable id, another player's
    /// card and a used-up stack all end in the same refusal.
    /// </summary>
    public async Task<OwnedCard> Own(long player, string id) =>
        long.TryParse(id, CultureInfo.InvariantCulture, out long number)
            && await All.SingleOrDefaultAsync(c => c.Id == number && c.PlayerId == player && c.Count > 0) is { } owned
            ? owned
            : throw new Refusal("You don't have this card");

    public async Task<List<OwnedCard>> Hand(long player)
    {
        var owned = await All.Where(c => c.PlayerId == player && c.Count > 0).ToListAsync();
        // Cards of the deck come first, then the strongest others fill the hand up if the deck is
        // short. Records without a known design are dropped before their power is read.
        return
        [
            .. owned.Where(static c => CardDesign.Find(c.Card) is not null).OrderByDescending(static c => c.IsInDeck)
                .ThenByDescending(static c => CardDesign.Find(c.Card)!.Power).ThenBy(static c => c.Id).Take(CardBoard.HandSize),
        ];
    }

    public async Task<TCG_JSONCards> Page(long player, CardFilter filter, int page, int limit)
    {
        var owned = await All.AsNoTracking().Where(c => c.PlayerId == player).ToDictionaryAsync(static c => c.Card);
        var trading = await PromisedCards(player);
        // Goes through all designs rather than the owned records, so the default filter also shows
        // cards that the player lacks.
        var shown = CardDesign.All.Select(design => Show(design, owned.GetValueOrDefault(design.Key), trading)).Where(card => filter switch
        {
            CardFilter.AllMyCards => card.card_count > 0,
            CardFilter.MyDeck => card.in_deck == 1,
            CardFilter.MarkedForTrade => card.for_trade == 1,
            CardFilter.InTrade => card.in_trade == 1,
            _ => true,
        }).ToList();
        // Pages count from 1, and limit must be above zero because it divides. 41 cards at 20 a
        // page make (41 + 19) / 20 = 3 pages, and an empty list still has one.
        return new TCG_JSONCards
        {
            jsonTCGCards = [.. shown.Skip((page - 1) * limit).Take(limit)],
            totalElements = shown.Count,
            totalPages = Math.Max(1, (shown.Count + limit - 1) / limit),
        };
    }

    public static TCG_JSONCard Show(CardDesign design, OwnedCard? owned, IReadOnlySet<string>? trading = null)
    {
        var card = design.ToCard();
        if (owned is not null)
        {
            card.id = owned.Id.ToString(CultureInfo.InvariantCulture);
            card.date = owned.Since.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            (card.card_count, card.card_used) = (owned.Count, owned.Used);
            card.card_amount_and_used = string.Create(CultureInfo.InvariantCulture, $"{owned.Count}/{owned.Used}");
            (card.in_deck, card.for_trade, card.in_trade) = (owned.IsInDeck ? 1 : 0, owned.IsForTrade ? 1 : 0, trading?.Contains(design.Key) == true ? 1 : 0);
        }

        return card;
    }

    public async Task<bool> ToggleInDeck(long player, string id)
    {
        var owned = await Own(player, id);
        // Only putting a card in is limited; taking one out works at any time. The result is the
        // new state.
        if (!owned.IsInDeck && await All.CountAsync(c => c.PlayerId == player && c.IsInDeck) >= CardBoard.HandSize)
        {
            throw new Refusal("Your deck has five cards: take one out first");
        }

        return owned.IsInDeck = !owned.IsInDeck;
    }

    public async Task<bool> ToggleForTrade(long player, string id)
    {
        var owned = await Own(player, id);
        if (!owned.IsForTrade && SpareCount(owned) < 1)
        {
            throw new Refusal("Your first cards stay with you. You can trade a second one.");
        }

        return owned.IsForTrade = !owned.IsForTrade;
    }

    private async Task<HashSet<string>> PromisedCards(long player)
    {
        var running = await db.Set<CardTrade>().AsNoTracking().Where(CardTrade.IsOpen).Where(t => t.OpenerId == player || t.PartnerId == player)
            .Select(t => t.OpenerId == player ? t.OpenerCard : t.PartnerCard).ToListAsync();
        return [.. running];
    }
}
