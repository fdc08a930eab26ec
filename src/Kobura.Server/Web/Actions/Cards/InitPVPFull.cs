/*
 * Builds the opening state of the player's running battle by passing the match to MatchPlay and
 * adding both card accounts. The "Mine" decks and accounts belong to the match's first player,
 * whoever asks; i_am tells the viewer which side is theirs. In a covered match, Hand blanks the
 * other side's cards.
 */
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's battle with another player, as it was dealt. Reply: <see cref="TCG_JSONFull"/>.</summary>
[ReadsOnly]
public sealed class InitPVPFull(KoburaDb db, CardMatches matches, CardAccounts accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long me = ask.Player.Id;
        if (await matches.Current(me) is not { Begun: not null } match)
        {
            throw new Refusal("You don't play now");
        }

        var play = new MatchPlay(match);
        // Decides the side for i_am and also turns first_turn to the viewer's view: if the second
        // player asks and FirstBegins is false, both are false, so the result is MineFirst.
        bool isFirst = match.FirstId == me;
        // The reply reads indexes 0 to 8, so Surprises must hold at least nine entries.
        string[] names = [.. play.Surprises.Select(static s => s.ToString())];
        return Reply.Record(new TCG_JSONFull
        {
            status = "OK",
            i_am = isFirst ? TCG_JSONTurn.Mine : TCG_JSONTurn.Their,
            first_turn = match.FirstBegins == isFirst ? TCG_JSONFull.MineFirst : TCG_JSONFull.TheirFirst,
            covered_cards = match.IsCovered ? 1 : 0,
            deckMine = Hand(play.First, isHidden: match.IsCovered && !isFirst),
            deckTheir = Hand(play.Second, isHidden: match.IsCovered && isFirst),
            accountDataMine = await Show(me, match.FirstId),
            accountDataTheir = await Show(me, match.SecondId),
            surprise_slot_1 = names[0],
            surprise_slot_2 = names[1],
            surprise_slot_3 = names[2],
            surprise_slot_4 = names[3],
            surprise_slot_5 = names[4],
            surprise_slot_6 = names[5],
            surprise_slot_7 = names[6],
            surprise_slot_8 = names[7],
            surprise_slot_9 = names[8],
        });
    }

    /// <summary>
    /// A hidden hand keeps its length but holds blank cards, so the viewer learns the number of
    /// cards and nothing else.
    /// </summary>
    private static TCG_JSONCards Hand(IReadOnlyList<TCG_JSONCard> hand, bool isHidden) =>
        new() { jsonTCGCards = [.. isHidden ? hand.Select(static _ => new TCG_JSONCard()) : hand], totalElements = hand.Count, totalPages = 1 };

    /// <summary>
    /// A null player, or one without a card account, matches no row and gets empty account data
    /// instead of an error.
    /// </summary>
    private async Task<JSONAccountData> Show(long viewer, long? player) =>
        await db.Set<CardAccount>().AsNoTracking().SingleOrDefaultAsync(a => a.PlayerId == player) is { } account
            ? await accounts.Show(viewer, account)
            : new JSONAccountData();
}
