/*
 * Plays the card game in three stops: against the computer, against a second player, and as a swap
 * of cards between two accounts. The window is driven through the Guide, while CardFriend sends
 * the other side's requests to the server, so a stop has to keep the frames running whenever it
 * waits for an answer. Both battles loop until the reward manager reports an end and choose their
 * moves with PlayBestCard. The managers are shared instances that the stops read to learn whose
 * turn it is.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class CardStops
{
    [Stop(28)]
    public static void Cards(Guide g)
    {
        g.Click("Cards");
        g.Until(() => TCG_ManagerBattlePvEorPvP.Instance.CanChoose, "the choice of opponents");
        g.Watch(6f);
        g.Picture("card-modes");
        g.Click("cards-Shop");
        g.Watch(12f);
        g.Picture("card-collection");
        g.Click("cards-Tutorial");
        g.Watch(3f);
        g.Picture("card-tutorial");
        g.Click("cards-Battle");
        g.Click("pve");
        g.Watch(3f);
        g.Picture("card-opponents");
        g.Click("play Kimi_Nakano");
        var battle = TCG_ManagerBattle.Instance;
        g.Until(() => battle.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.MINE, "the player's turn");
        g.Picture("card-board");

        // Lets real time pass, so that the battle can't be over sooner than the shortest one
        // allowed. Watch wouldn't do, as the tour without --frames needn't run at the speed of a
        // real game.
        Thread.Sleep(ComputerBattle.ShortestBattle);
        while (TCG_ManagerBattleReward.Instance.Outcome is null)
        {
            // The computer's move may end the battle, and then the player's turn might not come
            // again. Waiting for either keeps the loop from hanging, and the check below tells
            // which one came.
            g.Until(() => battle.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.MINE || TCG_ManagerBattleReward.Instance.Outcome is not null, "the next turn");
            if (battle.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.MINE)
            {
                PlayBestCard(g, battle);
            }
        }

        g.Picture("card-reward");
        g.Click("collect-reward");
        g.Watch(3f);
        g.Picture("card-collected");
        g.Click("hide-reward");
        g.Click("cards-Booster");
        g.Picture("card-booster");
    }

    [Stop(29)]
    public static void CardsWithAFriend(Guide g)
    {
        using var friend = new CardFriend();
        _ = friend.Account;
        // The answer is a list of fields parted by '†', and the second is the key: "a†b†c" gives
        // "b". The same key names the button of the invitation in the chat.
        string key = friend.Ask("createPVP", ("gloryType", "CARD"), ("coveredCard", "0")).Split('†')[1];
        friend.Ask("postCardInvite");
        g.Click("School chat");
        g.Watch(1f);
        g.Picture("card-invite");
        g.Click("invite " + key);
        g.Until(() => TCG_ManagerBattlePvPLoading.Instance.Terms is not null, "the terms");
        g.Picture("card-waiting");
        g.Click("accept-battle");
        var battle = TCG_ManagerBattle.Instance;
        g.Until(() => battle.Board is not null, "the board");
        bool wasClosed = false;
        while (TCG_ManagerBattleReward.Instance.Text.Length == 0)
        {
            // The friend gets a chance to play in each round, and the half second of frames lets
            // the window learn of it. Nothing else moves the friend's side.
            friend.PlayNextCard();
            g.Watch(0.5f);
            if (battle.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.MINE_PVP)
            {
                // Runs once, on the player's first turn, and so tests the return to a battle in
                // progress. The wait at its end makes sure that the board is back before a card is
                // played.
                if (!wasClosed)
                {
                    // Forgets the battle, as a restart of the game would. Only the server still knows it.
                    wasClosed = true;
                    g.Click("close-board");
                    TCG_ManagerBattlePvP.Instance.stopPolling();
                    battle.destroyBattleAll();
                    g.Click("Cards");
                    g.Until(() => battle.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.MINE_PVP, "the same battle");
                }

                PlayBestCard(g, battle);
                // The turn passes only when the server has answered. Without this wait the next
                // round could still see the player's turn and play a second card.
                g.Until(() => battle.CanIPlayACard != TCG_ManagerBattle.WhoseTurn.MINE_PVP, "the server's yes");
            }
        }

        g.Picture("card-pvp-end");
        g.Click("hide-reward");
        g.Click("cards-Account");
        g.Picture("card-account");
        g.Click("cards-Stats");
        g.Picture("card-statistics");
        g.Click("cards-Settings");
        g.Click("card-theme");
        g.Click("Green");
        g.Until(() => TCG_Manager.Instance.Theme == "Green", "the green theme");
        g.Click("cards-Shop");
        g.Watch(2f);
        g.Click("card school-town");
        g.Picture("card-green");
    }

    [Stop(30)]
    public static void SwappingCards(Guide g)
    {
        // Speaks to the server under this device's identifier, so the card it earns belongs to the
        // player in the window, who offers it below.
        using var me = new CardFriend(SystemInfoDeviceUniqueIdentifier.getDeviceInfo());
        using var friend = new CardFriend();
        var earned = new[] { me, friend }.Select(static f => Task.Run(f.EarnCard)).ToArray();
        // Both accounts earn their card in the background while the window goes on drawing. A task
        // that has failed counts as completed too; its exception then comes out at Result below.
        while (!earned.All(static e => e.IsCompleted))
        {
            g.Watch(5f);
        }

        var (mine, theirs) = (earned[0].Result, earned[1].Result);
        g.Click("Cards");
        g.Click("cards-Trade");
        g.Watch(1f);
        g.Click("trade-card");
        // The button shows name and count, such as "Fox (2)", so the count must be the one the
        // server gave with the card.
        g.Click($"{mine.card_name} ({mine.card_count})");
        g.Click("browse-partner");
        g.Type("player-name", friend.Account.user_name);
        g.Click(friend.Account.user_name);
        g.Type("trade-name", "Yours for mine");
        g.Watch(2f);
        g.Picture("card-offer");
        g.Click("start-trade");
        g.Watch(1f);
        // Takes the first trade in the friend's list, which has to be the one just offered. The
        // friend then answers with a card, and only the player's last click completes the swap.
        string trade = JsonSerializer.Deserialize<TCG_JSONTrades>(friend.Ask("getMyTrades"))!.jsonTCGTrades[0].id;
        friend.Ask("tradeCard", ("tradeSTATUS", "TRADE_ACCEPTED"), ("tradeId", trade), ("cardIdMine", theirs.id));
        g.Click("cards-Trade");
        g.Click("trade " + trade);
        g.Watch(2f);
        g.Picture("card-answer");
        g.Click("finalize-trade");
        g.Watch(1f);
        g.Picture("card-swapped");
        g.Click("cards-Shop");
        // Asks the server and not the screen whether the swap went through. It compares card_key,
        // the kind of match that doesn't depend on the id the friend's card had.
        g.Until(() => JsonSerializer.Deserialize<TCG_JSONCards>(
            me.Ask("loadAllCards", ("page", "1"), ("limit", "120"), ("filterValue", "AllMyCards")))!.jsonTCGCards
            .Exists(c => c.card_key == theirs.card_key), "the other card");
    }

    private static void PlayBestCard(Guide g, TCG_ManagerBattle battle)
    {
        var board = battle.Board!;
        // Tries each card not yet laid (slot 0) on each empty slot from 1 to 9 and counts the
        // opponent's neighbours it would beat. A 7 facing a 5 counts, a 5 facing a 5 doesn't.
        // Among equals the first found wins, so with nothing to capture the first card goes to the
        // lowest free slot. It needs at least one card and one empty slot, otherwise MaxBy throws.
        var (card, slot, gain) = (from c in board.Mine
                                  where c.Slot == 0
                                  from s in Enumerable.Range(1, 9)
                                  where board[s] is null
                                  select (c.Index, s, CardBoard.Around(s)
                                      .Count(n => board[n.Slot] is { IsMine: false } other && other.getValue(CardBoard.Opposite(n.Side)) < c.getValue(n.Side))))
                                      .MaxBy(static m => m.Item3);
        // The buttons count from 1 and the cards from 0, so card 0 is "mine-1". Slots already
        // count from 1.
        g.Click($"mine-{card + 1}");
        g.Click($"slot-{slot}");
        if (gain > 0)
        {
            g.Picture("card-capture");
        }
    }
}
