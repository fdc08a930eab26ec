using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

/// <summary>The cards of players, and their decks. Everybody begins with the same eight, which stay with them.</summary>
public sealed class CardCollection(KoburaDb db)
{
    private DbSet<OwnedCard> All => db.Set<OwnedCard>();

    /// <summary>Gives a new player the first cards, with a deck of them. Call it inside a transaction.</summary>
    public void Begin(long player)
    {
        foreach (var (i, design) in CardDesign.All.Where(static c => c.IsFirst).Index())
        {
            All.Add(new OwnedCard { PlayerId = player, Card = design.Key, Count = 1, IsInDeck = i < CardBoard.HandSize, Since = DateTime.UtcNow });
        }
    }

    /// <summary>How many of a card its owner can do without.</summary>
    public static int Spare(OwnedCard owned) => owned.Count - (CardDesign.Find(owned.Card) is { IsFirst: true } ? 1 : 0);

    /// <summary>Adds one more of a card. Call it inside a transaction.</summary>
    public async Task<OwnedCard> Give(long player, string card)
    {
        var owned = All.Local.FirstOrDefault(c => c.PlayerId == player && c.Card == card)
            ?? await All.SingleOrDefaultAsync(c => c.PlayerId == player && c.Card == card)
            ?? All.Add(new OwnedCard { PlayerId = player, Card = card, Since = DateTime.UtcNow }).Entity;
        owned.Count++;
        return owned;
    }

    /// <summary>Takes one of a card away; it leaves the deck with the last one. Call it inside a transaction.</summary>
    public static void Take(OwnedCard owned)
    {
        owned.Count--;
        owned.IsInDeck &= owned.Count > 0;
        owned.IsForTrade &= Spare(owned) > 0;
    }

    /// <summary>The player's card with that number; refuses a number that is not theirs.</summary>
    public async Task<OwnedCard> Own(long player, string id) =>
        long.TryParse(id, CultureInfo.InvariantCulture, out long number)
            && await All.SingleOrDefaultAsync(c => c.Id == number && c.PlayerId == player && c.Count > 0) is { } owned
            ? owned
            : throw new Refusal("You don't have this card");

    /// <summary>Five cards: those of the deck, and where it has gaps the strongest others.</summary>
    public async Task<List<OwnedCard>> Hand(long player)
    {
        var owned = await All.Where(c => c.PlayerId == player && c.Count > 0).ToListAsync();
        return
        [
            .. owned.Where(static c => CardDesign.Find(c.Card) is not null).OrderByDescending(static c => c.IsInDeck)
                .ThenByDescending(static c => CardDesign.Find(c.Card)!.Power).ThenBy(static c => c.Id).Take(CardBoard.HandSize),
        ];
    }

    /// <summary>One page of a player's cards as they are sent, the commonest first.</summary>
    /// <param name="page">From 1.</param>
    public async Task<TCG_JSONCards> Page(long player, CardFilter filter, int page, int limit)
    {
        var owned = await All.AsNoTracking().Where(c => c.PlayerId == player).ToDictionaryAsync(static c => c.Card);
        var trading = await Trading(player);
        var shown = CardDesign.All.Select(design => Show(design, owned.GetValueOrDefault(design.Key), trading)).Where(card => filter switch
        {
            CardFilter.AllMyCards => card.card_count > 0,
            CardFilter.MyDeck => card.in_deck == 1,
            CardFilter.MarkedForTrade => card.for_trade == 1,
            CardFilter.InTrade => card.in_trade == 1,
            _ => true,
        }).ToList();
        return new TCG_JSONCards
        {
            jsonTCGCards = [.. shown.Skip((page - 1) * limit).Take(limit)],
            totalElements = shown.Count,
            totalPages = Math.Max(1, (shown.Count + limit - 1) / limit),
        };
    }

    /// <summary>A card as it is sent, with what somebody has of it.</summary>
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

    /// <summary>Puts a card into the deck or takes it out; refuses a sixth. Tells whether it is there now.</summary>
    public async Task<bool> ToggleInDeck(long player, string id)
    {
        var owned = await Own(player, id);
        if (!owned.IsInDeck && await All.CountAsync(c => c.PlayerId == player && c.IsInDeck) >= CardBoard.HandSize)
        {
            throw new Refusal("Your deck has five cards: take one out first");
        }

        return owned.IsInDeck = !owned.IsInDeck;
    }

    /// <summary>Marks a card for trade or unmarks it; refuses one that the player can't do without. Tells whether it is marked now.</summary>
    public async Task<bool> ToggleForTrade(long player, string id)
    {
        var owned = await Own(player, id);
        if (!owned.IsForTrade && Spare(owned) < 1)
        {
            throw new Refusal("Your first cards stay with you. You can trade a second one.");
        }

        return owned.IsForTrade = !owned.IsForTrade;
    }

    /// <summary>The cards that a player has promised in trades that still run.</summary>
    private async Task<HashSet<string>> Trading(long player)
    {
        var running = await db.Set<CardTrade>().AsNoTracking().Where(CardTrade.Runs).Where(t => t.OpenerId == player || t.PartnerId == player)
            .Select(t => t.OpenerId == player ? t.OpenerCard : t.PartnerCard).ToListAsync();
        return [.. running];
    }
}
