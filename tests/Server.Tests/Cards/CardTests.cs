/*
 * Plays the card game through the web server's own calls, with players made by a shared fixture. A
 * test asks for something as one device, compares the text or JSON answer, and often asks again as
 * another player or a second time, to see who is refused and what is paid only once. Where a test
 * would have to wait or needs a rare state, it changes the database rows directly and then goes on
 * through the web. Since the server and its data are shared, each test makes new players and looks
 * only at their cards, battles and trades.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.ServerTests.Web;
using Microsoft.AspNetCore.Http;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Cards;

public sealed class CardTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task A_deck_has_five_cards_and_gaps_are_filled()
    {
        string ann = await web.NewPlayer();
        var cards = await Ask<TCG_JSONCards>(ann, "loadAllCards", ("page", "1"), ("limit", "120"), ("filterValue", "AllMyCards"));
        // A new player owns the eight starter cards, and five of them are in the deck.
        Assert.Equal((8, 5), (cards.totalElements, cards.jsonTCGCards.Count(static c => c.in_deck == 1)));
        var (inside, outside) = (cards.jsonTCGCards.First(static c => c.in_deck == 1), cards.jsonTCGCards.First(static c => c.in_deck == 0));
        Assert.StartsWith("FAIL†Your deck has five", await web.Ask(ann, "updadeToggleCard", ("toggleCardId", outside.id)));
        Assert.Equal("OK†0", await web.Ask(ann, "updadeToggleCard", ("toggleCardId", inside.id)));
        // Only four chosen cards are left, but the deck still loads with five. The filler doesn't
        // count as chosen, or the next toggle would be refused as a sixth card.
        Assert.Equal(5, (await Ask<TCG_JSONCards>(ann, "loadMyDeck")).jsonTCGCards.Count);
        Assert.Equal("OK†1", await web.Ask(ann, "updadeToggleCard", ("toggleCardId", outside.id)));
        Assert.Contains((await Ask<TCG_JSONCards>(ann, "loadMyDeck")).jsonTCGCards, c => c.card_key == outside.card_key);
        // The id belongs to a card Ann owns, so a different player can't toggle it, although that
        // player has starter cards too.
        Assert.StartsWith("FAIL†You don't have", await web.Ask(await web.NewPlayer(), "updadeToggleCard", ("toggleCardId", inside.id)));
        Assert.StartsWith("FAIL†Your first cards stay", await web.Ask(ann, "updateToggleTradeCard", ("toggleCardId", inside.id)));
    }

    [Fact]
    public async Task A_battle_is_paid_once_by_its_moves_and_full_bars_become_cards()
    {
        string ann = await web.NewPlayer();
        Assert.StartsWith("NOT_ENOUGH†", await web.Ask(ann, "getRewardRandomCard", ("rarity", "COMMON")));
        int battles = 0;
        // Each round deals, plays and claims one battle until the common bar holds at least 25
        // points. The gain differs between battles, so the loop follows the sum and only the range
        // of rounds is checked afterwards.
        for (int exp = 0; exp < 25; battles++)
        {
            var deal = await Ask<TCG_JSONDeal>(ann, "battleAI", ("opponentKey", "Kimi_Nakano"));
            // The log is a complete battle, so time is the only reason for the refusal. The next
            // line moves the deal back by the shortest allowed time, and the same moves are
            // accepted further down.
            Assert.StartsWith("FAIL†" + TryAgain.TooQuick, await web.Ask(ann, "getRewards", ("secretKey", deal.secret), ("gameLog", CardRulesTests.PlayToEnd(deal).gameLog)));
            await Change<DealtBattle>(ann, static b => b.Dealt -= ComputerBattle.ShortestBattle);
            // The claimed winner doesn't help when the log is no finished battle: the server goes
            // by the moves.
            Assert.StartsWith("FAIL†These moves", await web.Ask(ann, "getRewards", ("secretKey", deal.secret), ("gameLog", "00"), ("winner", "PLAYER_WON")));
            (string, string)[] claim = [("secretKey", deal.secret), ("gameLog", CardRulesTests.PlayToEnd(deal).gameLog), ("winner", "PLAYER_WON")];
            var reward = await Ask<TCG_JSONReward>(ann, "getRewards", claim);
            // The reward shows the bar as it was before this battle, with the gain beside it. That
            // is why the gain is added to exp only after this check.
            Assert.Equal(exp, reward.card_exp_common);
            exp += reward.card_exp_common_gained;
            // Sending the same claim again gives the same answer, for a client that lost the first
            // one. The account's bar on the next line shows that the gain was added once.
            Assert.Equal(reward, await Ask<TCG_JSONReward>(ann, "getRewards", claim));
            Assert.Equal(exp, (await Ask<JSONAccountData>(ann, "loadMyAccount")).bars.card_exp_common);
        }

        Assert.InRange(battles, 2, 9);
        var me = await Ask<JSONAccountData>(ann, "loadMyAccount");
        await web.Ask(ann, "inserHighscoreQZ", ("last_seen", "Lobby"), ("equipment", Convert.ToBase64String("{}"u8)));
        var leaders = await Ask<LeaderPage>(ann, "readHighScoreAI", ("limit", "300"), ("page", "0"));
        Assert.Equal(me.level, leaders.Rows.Single(r => r.Player.Name == me.user_name).Values["cards"]);
        (string, string)[] bar = [("rarity", "COMMON"), ("request", "7")];
        var won = (await Ask<TCG_JSONCards>(ann, "getRewardRandomCard", bar)).jsonTCGCards.Single();
        Assert.Equal((1, true), (won.rarity_power, won.card_count > 0));

        // The answer was lost. The same request still shows the card.
        Assert.Equal(won.id, (await Ask<TCG_JSONCards>(ann, "getRewardRandomCard", bar)).jsonTCGCards.Single().id);
        Assert.StartsWith("NOT_ENOUGH†", await web.Ask(ann, "getRewardRandomCard", ("rarity", "COMMON")));
    }

    [Fact]
    public async Task Timed_opponents_need_a_new_challenge_and_asking_again_doesnt_restart_the_wait()
    {
        string ann = await web.NewPlayer();
        Assert.StartsWith("FAIL†", await web.Ask(ann, "battleAI", ("opponentKey", "Aiko_Koe")));
        // The answer isn't needed. Change reads the CardAccount row with SingleAsync and would
        // throw if the player had none.
        await Ask<JSONAccountData>(ann, "loadMyAccount");
        await Change<CardAccount>(ann, static a => a.Level = 5);
        for (int i = 0; i < 3; i++)
        {
            await Ask<TCG_JSONDeal>(ann, "battleAI", ("opponentKey", "Aiko_Koe"));
        }

        Assert.Equal(("WAIT_FOR_TIMER", "", "3"), await State());
        Assert.StartsWith("FAIL†", await web.Ask(ann, "battleAI", ("opponentKey", "Aiko_Koe")));
        Assert.Equal("OK†10 min", await web.Ask(ann, "challengeForOpponent", ("opponentKey", "Aiko_Koe")));
        // Moving Ready back by 4 of the 10 minutes acts like waiting. The next challenge must
        // answer 6 min, since a restarted wait would say 10 again. The later 6 minutes use up the
        // rest.
        await Change<CardRival>(ann, static r => r.Ready -= TimeSpan.FromMinutes(4));
        Assert.Equal("OK†6 min", await web.Ask(ann, "challengeForOpponent", ("opponentKey", "Aiko_Koe")));
        await Change<CardRival>(ann, static r => r.Ready -= TimeSpan.FromMinutes(6));
        // Once the wait is over, the count of tries starts from 0 again, and the next battle
        // raises it to 1.
        Assert.Equal(("FIGHT", "", "0"), await State());
        await Ask<TCG_JSONDeal>(ann, "battleAI", ("opponentKey", "Aiko_Koe"));
        Assert.Equal(("FIGHT", "", "1"), await State());

        async Task<(string, string, string)> State()
        {
            var aiko = (await Ask<TCG_JSONOpponents>(ann, "loadAllOpponents", ("page", "1"), ("limit", "50"))).jsonTCGOpponents.Single(static o => o.opponent_key == "Aiko_Koe");
            return (aiko.isReadyForFight, aiko.timeLeft, aiko.trys_challenges);
        }
    }

    [Fact]
    public async Task Two_players_play_to_the_end_and_the_winner_gets_the_gift_once()
    {
        var (ann, ben, eve) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        // Answers are fields parted by †, and the second field is the key by which others find the
        // battle.
        string key = (await web.Ask(ann, "createPVP", ("gloryType", "EXPERIENCE"), ("experienceAmount", "30"), ("coveredCard", "0"))).Split('†')[1];
        Assert.Equal($"OK_PVP_FOUND_REDIRECTING†{key}†1†1", await web.Ask(ann, "checkForMePVP"));
        Assert.StartsWith("FAIL†This is your own", await web.Ask(ann, "acceptPVP", ("shareKey", key)));

        // A blocked player can't accept Ann's battle, and learns nothing of the block.
        string blocked = await web.NewPlayer();
        await web.Ask(ann, "blockForever", ("player", (await Ask<JSONAccountData>(blocked, "loadMyAccount")).user_id));
        // The refusal names another reason than the block. Ben can still find the battle with the
        // same key, so the battle itself is open.
        Assert.StartsWith("FAIL†This battle is over", await web.Ask(blocked, "acceptPVP", ("shareKey", key)));
        Assert.Equal("OK†", await web.Ask(ben, "doesPVPexists", ("battlekey", key)));
        Assert.Equal("FAIL†There is no such battle", await web.Ask(blocked, "doesPVPexists", ("battlekey", key)));
        // Both players accept at the same moment, and exactly one may get the seat. WhenAll keeps
        // the order of the calls, so answers[0] is Ben's. If Eve was faster, ben stands for her
        // from here on.
        string[] answers = await Task.WhenAll(web.Ask(ben, "acceptPVP", ("shareKey", key)), web.Ask(eve, "acceptPVP", ("shareKey", key)));
        Assert.Single(answers, static a => a.StartsWith("OK", StringComparison.Ordinal));
        Assert.Single(answers, static a => a.StartsWith("FAIL†Somebody else", StringComparison.Ordinal));
        ben = answers[0].StartsWith("OK", StringComparison.Ordinal) ? ben : eve;

        bool annMoves = (await Ask<TCG_JSONFull>(ann, "initPVPFull")).first_turn == TCG_JSONFull.MineFirst;
        string waits = annMoves ? ben : ann;
        Assert.Equal("Not your Turn", (await PutCard(waits, 0, 1)).statusMsg);
        // Holds the index of the next card for each player. Whoever starts plays five cards, the
        // other one four.
        var hands = new Dictionary<string, int> { [ann] = 0, [ben] = 0 };
        // Slots are filled in order, so slot is also the number of the turn, and the mover changes
        // after each round.
        for (int slot = 1; slot <= 9; slot++, annMoves = !annMoves)
        {
            string mover = annMoves ? ann : ben;
            Assert.Equal(("OK", slot), await PutCard(mover, hands[mover]++, slot) is var turn ? (turn.status, turn.id) : default);
            // The mover tries again at once, out of turn and on a taken slot. After the fifth card
            // the index would be 5, so the remainder brings it back to 0 and the card index stays
            // within the hand.
            Assert.NotEqual("OK", (await PutCard(mover, hands[mover] % 5, slot)).status);
        }

        var end = await Ask<TCG_JSONTurns>(ben, "statusBattle");
        Assert.Equal(("YES", 9), (end.isGameOver, end.jsonTCGGameTurns.Count));
        string[] results = [await web.Ask(ann, "getRewardsPVP"), await web.Ask(ben, "getRewardsPVP")];
        Assert.Equal(results[0], await web.Ask(ann, "getRewardsPVP"));
        int[] gained = [(await Ask<JSONAccountData>(ann, "loadMyAccount")).experiences, (await Ask<JSONAccountData>(ben, "loadMyAccount")).experiences];
        // The cards are not fixed, so the test doesn't know who wins. It expects 30 for a VICTORY
        // answer and 0 for any other, which also holds for a draw. Ann asked twice above, so a
        // gift paid twice would show as 60.
        Assert.Equal(results.Select(static r => r.StartsWith("VICTORY", StringComparison.Ordinal) ? 30 : 0), gained);
        Assert.StartsWith("OK_PVP_NOT_FOUND", await web.Ask(ann, "checkForMePVP"));
    }

    [Fact]
    public async Task A_player_who_views_another_battle_still_sees_the_own_one_start()
    {
        var (ann, ben, eve) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        string own = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1], other = (await web.Ask(ben, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
        Assert.Equal((TCG_JSONPvP.Waiting, false), await Look());
        // Ann keeps asking for Ben's battle, as a client does that has it open. When Eve accepts
        // Ann's own battle, the same question must be answered with that one, or Ann would miss
        // her start.
        await web.Ask(eve, "acceptPVP", ("shareKey", own));
        Assert.Equal((TCG_JSONPvP.Playing, true), await Look());

        async Task<(string, bool)> Look() => await Ask<TCG_JSONPvP>(ann, "loadPVP", ("shareKey", other)) is var terms ? (terms.battle_status, terms.isMine) : default;
    }

    [Fact]
    public async Task A_covered_hand_is_revealed_card_by_card()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        string key = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"), ("coveredCard", "1"))).Split('†')[1];
        await web.Ask(ben, "acceptPVP", ("shareKey", key));
        var (anns, bens) = (await Ask<TCG_JSONFull>(ann, "initPVPFull"), await Ask<TCG_JSONFull>(ben, "initPVPFull"));
        // In both answers deckMine is the hand of Ann, who opened the battle, and deckTheir is
        // Ben's. So these are the two hands the asking player must not see: ten empty cards.
        Assert.Equal(Enumerable.Repeat(new TCG_JSONCard(), 10), anns.deckTheir.jsonTCGCards.Concat(bens.deckMine.jsonTCGCards));
        // For the same reason Ben's own hand is taken from his deckTheir, and MineFirst means that
        // Ann begins, whoever asks.
        var (mover, other, hand) = anns.first_turn == TCG_JSONFull.MineFirst ? (ann, ben, anns.deckMine) : (ben, ann, bens.deckTheir);
        Assert.Equal("OK", (await PutCard(mover, 2, 1)).status);
        // The other player now sees the very card that was covered before, and as the only turn so
        // far.
        Assert.Equal(hand.jsonTCGCards[2], (await Ask<TCG_JSONTurns>(other, "statusBattle")).jsonTCGGameTurns.Single().card);
    }

    [Fact]
    public async Task Opponents_see_the_account_name_beside_the_styled_name()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        Assert.StartsWith("FAIL", await web.Ask(ann, "updateUserNameStyled", ("newUsernameStyled", "Dickhead")));
        Assert.StartsWith("OK", await web.Ask(ann, "updateUserNameStyled", ("newUsernameStyled", "<b>Queen</b> of Cards")));
        string key = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
        await web.Ask(ben, "acceptPVP", ("shareKey", key));
        // The opponent gets the account name in brackets, so a styled name can't hide who is
        // playing. The player's own account shows the styled name alone.
        Assert.Equal($"<b>Queen</b> of Cards ({await web.Name(ann)})", (await Ask<TCG_JSONPvP>(ben, "loadPVP", ("shareKey", key))).user_name_their);
        Assert.Equal("<b>Queen</b> of Cards", (await Ask<JSONAccountData>(ann, "loadMyAccount")).user_name_styled);
    }

    [Fact]
    public async Task A_battle_whose_time_ran_out_while_the_server_was_off_is_a_draw()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        string key = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
        await web.Ask(ben, "acceptPVP", ("shareKey", key));
        // The deadline must have passed before the restart. On a running server the same change
        // makes the player whose turn it is lose, as the next test shows, but here nobody had a
        // chance to move.
        await Edit(db => db.Set<CardMatch>().Where(m => m.Key == key).ExecuteUpdateAsync(
            static s => s.SetProperty(static m => m.Until, static m => m.Until.AddMinutes(-3))));
        await web.Restart();
        foreach (string player in (string[])[ann, ben])
        {
            Assert.Equal("YES", (await Ask<TCG_JSONTurns>(player, "statusBattle")).isGameOver);
            Assert.StartsWith("DRAW†", await web.Ask(player, "getRewardsPVP"));
        }
    }

    [Fact]
    public async Task A_player_who_runs_out_of_time_or_leaves_the_game_loses()
    {
        foreach (bool leaves in (bool[])[false, true])
        {
            var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
            string key = (await web.Ask(ann, "createPVP", ("gloryType", "GLORY"))).Split('†')[1];
            await web.Ask(ben, "acceptPVP", ("shareKey", key));
            bool annMoves = (await Ask<TCG_JSONFull>(ann, "initPVPFull")).first_turn == TCG_JSONFull.MineFirst;
            // The player whose turn it is runs out of time or leaves, so the other one must win in
            // both cases.
            var (late, other) = annMoves ? (ann, ben) : (ben, ann);
            Assert.Equal("NO", (await Ask<TCG_JSONTurns>(other, "statusBattle")).isGameOver);
            if (leaves)
            {
                await web.Ask(late, "deleteAccount");
            }
            else
            {
                await Edit(db => db.Set<CardMatch>().Where(m => m.Key == key)
                    .ExecuteUpdateAsync(static s => s.SetProperty(static m => m.Until, static m => m.Until.AddMinutes(-3))));
                // The late move is refused, and this player's time is over even though no card was
                // placed before.
                Assert.Equal("Time is Up", (await PutCard(late, 0, 1)).statusMsg);
            }

            Assert.Equal("YES", (await Ask<TCG_JSONTurns>(other, "statusBattle")).isGameOver);
            Assert.StartsWith("VICTORY†The other player" + (leaves ? " has left the game\n\nYou won" : "'s time ran out\n\nYou won"), await web.Ask(other, "getRewardsPVP"));
        }
    }

    [Fact]
    public async Task A_trade_changes_both_cards_or_none()
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        var (fox, cat) = (await GiveTradableCard(ann, "fox"), await GiveTradableCard(ben, "cat"));
        string benId = (await Ask<JSONAccountData>(ben, "loadMyAccount")).user_id;
        Assert.StartsWith("OK", await web.Ask(ann, "tradeCard", ("tradeSTATUS", "TRADE_START"), ("cardIdMine", fox), ("tradeName", "Fox for cat"), ("tradeUserId", benId)));
        // A card in an open trade is promised and can't be offered a second time.
        Assert.StartsWith("FAIL", await web.Ask(ann, "tradeCard", ("tradeSTATUS", "TRADE_START"), ("cardIdMine", fox), ("tradeName", "Again"), ("tradeUserId", benId)));
        Assert.Contains(JsonSerializer.Deserialize<Inbox>(await web.Ask(ben, "getLogs"))!.Letters, static l => l.Kind == TCG_JSONTrade.LetterKind);
        var trade = (await Ask<TCG_JSONTrades>(ben, "getMyTrades")).jsonTCGTrades.Single();
        // Ben asks, yet the "mine" fields describe Ann's fox: they belong to the opener of the
        // trade, not to the one who asks.
        Assert.Equal(("TRADE_IN_PROGRESS", "Fox"), (trade.trade_status, trade.card_name_mine));
        Assert.Equal("fox", (await Ask<TCG_JSONCards>(ben, "loadCardById", ("cardId", trade.card_id_mine))).jsonTCGCards.Single().card_key);
        // Act reads this variable at each call and sends it as the other card the player has seen.
        // Set it again with Offered after the partner's card changes, or finalizing is refused.
        string seen = "";
        // The steps have an order and an owner: the partner accepts with a card of their own, then
        // the opener finalizes. Each refusal here breaks one of these rules.
        Assert.StartsWith("FAIL", await Act(ann, "TRADE_ACCEPTED"));
        Assert.StartsWith("FAIL", await Act(ann, "TRADE_FINALIZED"));
        Assert.StartsWith("FAIL", await Act(ben, "TRADE_ACCEPTED", fox));
        Assert.StartsWith("OK", await Act(ben, "TRADE_ACCEPTED", cat));
        Assert.StartsWith("FAIL", await Act(ben, "TRADE_FINALIZED"));
        Assert.DoesNotContain(JsonSerializer.Deserialize<Inbox>(await web.Ask(ben, "getLogs"))!.Letters, static l => l.Kind == TCG_JSONTrade.LetterKind);

        seen = await Offered();
        // Declining takes back the accepted card but leaves the trade open, so Ben can accept
        // again under the same trade id.
        await Act(ben, "TRADE_DECLINED");
        // The row keeps its id but becomes another card. Ben then accepts with the same id as
        // before, and Ann's confirmation must still fail, because what she saw was a cat.
        await Edit(db => db.Set<OwnedCard>().Where(c => c.Id == long.Parse(cat, CultureInfo.InvariantCulture))
            .ExecuteUpdateAsync(static s => s.SetProperty(static c => c.Card, "rabbit-white")));
        Assert.StartsWith("OK", await Act(ben, "TRADE_ACCEPTED", cat));
        Assert.StartsWith("FAIL†Your partner offers another card", await Act(ann, "TRADE_FINALIZED"));
        Assert.Empty((await Ask<TCG_JSONCards>(ann, "loadCardById", ("cardId", seen))).jsonTCGCards);
        seen = await Offered();

        string annId = (await Ask<JSONAccountData>(ann, "loadMyAccount")).user_id;
        await web.Ask(ben, "blockForever", ("player", annId));
        Assert.Single((await Ask<TCG_JSONTrades>(ben, "getMyTrades")).jsonTCGTrades);
        await web.Ask(ben, "deleteFriend", ("player", annId));

        // Ben's card is used up after he promised it. Finalizing must fail as a whole: Ann still
        // has her fox, and the trade stays open, so it succeeds once the count is back at 1.
        await Edit(db => db.Set<OwnedCard>().Where(c => c.Id == long.Parse(cat, CultureInfo.InvariantCulture))
            .ExecuteUpdateAsync(static s => s.SetProperty(static c => c.Count, 0)));
        Assert.StartsWith("FAIL†One of the two", await Act(ann, "TRADE_FINALIZED"));
        Assert.Equal(["fox"], await NonStarterCards(ann));
        await Edit(db => db.Set<OwnedCard>().Where(c => c.Id == long.Parse(cat, CultureInfo.InvariantCulture))
            .ExecuteUpdateAsync(static s => s.SetProperty(static c => c.Count, 1)));
        Assert.StartsWith("OK", await Act(ann, "TRADE_FINALIZED"));
        Assert.StartsWith("FAIL", await Act(ann, "TRADE_FINALIZED"));
        Assert.Equal("rabbit-white fox", $"{string.Join(',', await NonStarterCards(ann))} {string.Join(',', await NonStarterCards(ben))}");

        Task<string> Act(string who, string status, string card = "") =>
            web.Ask(who, "tradeCard", ("tradeSTATUS", status), ("cardIdMine", card), ("tradeId", trade.id), ("cardIdOther", seen));

        async Task<string> Offered() => (await Ask<TCG_JSONTrades>(ann, "getMyTrades")).jsonTCGTrades.Single().card_id_other_player;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_card_is_free_again_when_the_other_player_has_left_the_game(bool openerLeaves)
    {
        var (opener, partner) = (await web.NewPlayer(), await web.NewPlayer());
        var (fox, cat) = (await GiveTradableCard(opener, "fox"), await GiveTradableCard(partner, "cat"));
        await Offer(opener, fox, partner);
        string trade = (await Ask<TCG_JSONTrades>(partner, "getMyTrades")).jsonTCGTrades.Single().id;
        Assert.StartsWith("OK", await web.Ask(partner, "tradeCard", ("tradeSTATUS", "TRADE_ACCEPTED"), ("cardIdMine", cat), ("tradeId", trade)));

        await web.Ask(openerLeaves ? opener : partner, "deleteAccount");
        // A promised card can't be offered again, so this offer only succeeds if the trade with
        // the deleted player no longer holds the card. Both sides are tried, the opener's and the
        // partner's.
        Assert.StartsWith("OK", await Offer(openerLeaves ? partner : opener, openerLeaves ? cat : fox, await web.NewPlayer()));

        async Task<string> Offer(string from, string card, string to) => await web.Ask(
            from, "tradeCard", ("tradeSTATUS", "TRADE_START"), ("cardIdMine", card), ("tradeUserId", (await Ask<JSONAccountData>(to, "loadMyAccount")).user_id));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_name_of_a_trade_disappears_with_its_openers_account(bool isAccepted)
    {
        var (ann, ben) = (await web.NewPlayer(), await web.NewPlayer());
        string fox = await GiveTradableCard(ben, "fox"), annId = (await Ask<JSONAccountData>(ann, "loadMyAccount")).user_id;
        await web.Ask(ben, "tradeCard", ("tradeSTATUS", "TRADE_START"), ("cardIdMine", fox), ("tradeName", "Nobody likes Ann"), ("tradeUserId", annId));
        string trade = (await Ask<TCG_JSONTrades>(ann, "getMyTrades")).jsonTCGTrades.Single().id;
        if (isAccepted)
        {
            await web.Ask(ann, "tradeCard", ("tradeSTATUS", "TRADE_ACCEPTED"), ("cardIdMine", await GiveTradableCard(ann, "cat")), ("tradeId", trade));
        }

        await web.Ask(ben, "deleteAccount");
        // An offer that wasn't accepted goes away with its opener. An accepted one stays in Ann's
        // list, but the text Ben wrote is replaced by the nameless placeholder.
        Assert.Equal(isAccepted ? [ListedPlayer.Nameless] : [], (await Ask<TCG_JSONTrades>(ann, "getMyTrades")).jsonTCGTrades.Select(static t => t.trade_name));
    }

    [Fact]
    public async Task Offers_of_many_strangers_hide_no_promised_card()
    {
        var (ann, many) = (await web.NewPlayer(), await web.NewPlayer());
        string fox = await GiveTradableCard(ann, "fox"), annId = (await Ask<JSONAccountData>(ann, "loadMyAccount")).user_id, id = (await Ask<JSONAccountData>(many, "loadMyAccount")).user_id;
        Assert.StartsWith("OK", await web.Ask(ann, "tradeCard", ("tradeSTATUS", "TRADE_START"), ("cardIdMine", fox), ("tradeUserId", id)));
        await Edit(async db =>
        {
            // The 120 offers are dated one second ahead, so they are newer than Ann's own. A list
            // of only the newest trades could be filled by them and leave out the one that holds
            // her fox.
            db.AddRange(Enumerable.Range(0, 120).Select(_ => new CardTrade
            {
                Name = "Cat", OpenerId = long.Parse(id, CultureInfo.InvariantCulture), PartnerId = long.Parse(annId, CultureInfo.InvariantCulture), OpenerCard = "cat",
                Status = TradeStatuse.TRADE_IN_PROGRESS, Updated = DateTime.UtcNow.AddSeconds(1),
            }));
            await db.SaveChangesAsync();
        });
        Assert.Contains((await Ask<TCG_JSONTrades>(ann, "getMyTrades")).jsonTCGTrades, static t => t.is_this_my_trade == "1");
    }

    private async Task<string[]> NonStarterCards(string device) =>
        [.. (await Ask<TCG_JSONCards>(device, "loadAllCards", ("page", "1"), ("limit", "120"), ("filterValue", "AllMyCards"))).jsonTCGCards
            .Select(static c => c.card_key).Where(static k => !CardDesign.Find(k)!.IsStarterCard)];

    private async Task<string> GiveTradableCard(string device, string card)
    {
        long player = long.Parse((await Ask<JSONAccountData>(device, "loadMyAccount")).user_id, CultureInfo.InvariantCulture);
        await Edit(async db =>
        {
            db.Add(new OwnedCard { PlayerId = player, Card = card, Count = 1, IsForTrade = true });
            await db.SaveChangesAsync();
        });
        // The new id is read back through the web as the only card marked for trade. Single throws
        // if the player already has another one, so call this once per player.
        return (await Ask<TCG_JSONCards>(device, "loadMarkedForTrade")).jsonTCGCards.Single().id;
    }

    /// <summary>
    /// The card is an index into the hand, counted from 0, while the slot is counted from 1.
    /// </summary>
    private Task<TCG_JSONTurn> PutCard(string device, int card, int slot) =>
        Ask<TCG_JSONTurn>(device, "putCardInPos", ("position", slot.ToString(CultureInfo.InvariantCulture)), ("cardIndex", card.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Also checks that the call succeeded: a refusal such as FAIL† isn't JSON, so reading it
    /// throws and the test fails here. Use web.Ask where a refusal is expected.
    /// </summary>
    private async Task<T> Ask<T>(string device, string func, params (string, string)[] fields) => JsonSerializer.Deserialize<T>(await web.Ask(device, func, fields))!;

    private async Task Change<T>(string device, Action<T> change)
        where T : class
    {
        long player = (await web.Profile(device)).GetProperty("accountNumber").GetInt64();
        await Edit(async db =>
        {
            // T can be any entity with a PlayerId, so the column is read by its name. SingleAsync
            // throws unless the player has exactly one such row, which in the battle loop also
            // means that old deals don't pile up.
            change(await db.Set<T>().SingleAsync(r => EF.Property<long>(r, "PlayerId") == player));
            await db.SaveChangesAsync();
        });
    }

    private async Task Edit(Func<KoburaDb, Task> change)
    {
        // Each edit gets a scope and a database context of its own. ExecuteUpdateAsync writes at
        // once, but added or changed entities need SaveChangesAsync inside the callback, because
        // nothing is saved here.
        await using var scope = web.Server.Services.CreateAsyncScope();
        await change(scope.ServiceProvider.GetRequiredService<KoburaDb>());
    }
}
