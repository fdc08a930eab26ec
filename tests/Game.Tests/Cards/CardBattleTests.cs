/*
 * Plays card battles through the game's screens and managers, with prepared replies in place of a
 * server. Against the computer, Begin sets the deal as a reply and starts the battle, the tests
 * wait for CanIPlayACard before a move, and the log sent with the reward claim is replayed to
 * check it. Against another player, the moves come in the replies to statusBattle and
 * putCardInPos. A reply has to be set before the step that asks for it, and the world has to run
 * for the answer to arrive.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Cards;
using Kobura.Game.Social;
using Kobura.Protocol;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Xunit;
using static Kobura.Game.Cards.TCG_ManagerBattle;

namespace Kobura.GameTests.Cards;

public sealed class CardBattleTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    /// <summary>
    /// Sets the replies that the tests start from and replace one by one. The reward takes the
    /// experience from 90 + 10 to its limit of 100, and the common cards from 20 + 9 to 29, past
    /// the 25 that one card costs.
    /// </summary>
    public CardBattleTests()
    {
        _game.Web.Replies["checkForMePVP"] = "OK_PVP_NOT_FOUND††1†1";
        _game.Web.Replies["loadMyAccount"] = JsonSerializer.Serialize(new JSONAccountData { user_id = "1", theme = "Green", user_name_styled = "Ann" });
        _game.Web.Replies["getRewards"] = JsonSerializer.Serialize(new TCG_JSONReward
        {
            currentLevel = 2, experiences = 90, experiences_limit = 100, experiences_gained = 10, card_exp_common = 20, card_exp_common_limit = 25,
            card_exp_common_gained = 9,
        });
    }

    private static BasicUser Player => new() { userName = "Ann", accountNumber = 77 };

    private static TCG_ManagerBattle Battle => TCG_ManagerBattle.Instance;

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_battle_goes_on_while_the_cards_are_closed_and_its_log_tells_all()
    {
        AllStaticMemberVariable.basicUser = Player;
        var usual = Screens.Theme;
        TCG_Manager.Instance.OnClick_ShowCanvas();
        _game.World.Run(0.5f);
        Assert.Equal("Green", Screens.Theme.Name);
        var deal = Deal(3);
        Begin(deal);
        string reward = _game.Web.Replies["getRewards"];
        // An empty reply counts as no answer, so the claim stays open when the battle ends.
        _game.Web.Replies["getRewards"] = "";
        for (int card = 0; TCG_ManagerBattleReward.Instance.Outcome is null; card++)
        {
            // The wait ends on the player's turn or on the outcome, so the outcome is looked at
            // again before a card is played.
            Assert.True(_game.World.RunUntil(static () => Battle.CanIPlayACard == WhoseTurn.MINE || TCG_ManagerBattleReward.Instance.Outcome is not null, 20f));
            if (TCG_ManagerBattleReward.Instance.Outcome is null)
            {
                int slot = Enumerable.Range(1, CardBoard.Slots).First(static s => Battle.Board![s] is null);
                // The first card is dragged onto the board. The later ones are chosen by key and
                // placed with a click, where card 1 means Digit2.
                if (card == 0)
                {
                    Screens.MovePointer(Screens.Find("mine-1")!.Area.Center);
                    Screens.PressPointer();
                    Screens.MovePointer(Screens.Find($"slot-{slot}")!.Area.Center);
                    Screens.ReleasePointer();
                    Assert.NotNull(Battle.Board![slot]);
                }
                else
                {
                    Press(Key.Digit1 + card);
                    Assert.True(Screens.Click($"slot-{slot}"));
                }

                // Closing the board brings the usual theme back, and the battle has to go on
                // during the 2.5 seconds without it.
                Screens.Click("close-board");
                Assert.Same(usual, Screens.Theme);
                _game.World.Run(2.5f);
                TCG_Manager.Instance.OnClick_ShowCanvas();
            }
        }

        // Without an answer the game requests the same reward again.
        _game.World.Run(0.2f);
        _game.Web.Replies["getRewards"] = reward;
        Assert.True(Screens.Click("action"));
        _game.World.Run(0.2f);
        var claims = _game.Web.Requests.Where(static a => a["func"] == "getRewards").ToList();
        var claim = claims[0];
        // Repeated claims must match the first one field by field, and replaying its log from the
        // same deal has to give the winner that it names.
        Assert.All(claims, c => Assert.Equal(claim, c));
        Assert.Equal(claim["winner"], ComputerBattle.Replay(deal, claim["gameLog"]).ToString());
        Assert.Equal(deal.secret, claim["secretKey"]);

        Assert.Equal("90/100", Screens.Find<Label>("experience")!.Text);
        Assert.True(Screens.Click("collect-reward"));
        _game.World.Run(5f);
        Assert.Equal("100/100", Screens.Find<Label>("experience")!.Text);
        Assert.Equal(1f, Screens.Find("level-up")!.Opacity);
        _game.Web.Replies["getRewardRandomCard"] = JsonSerializer.Serialize(new TCG_JSONCards { jsonTCGCards = [deal.deckMine[0]] });
        Assert.True(Screens.Click("take-COMMON"));
        _game.World.Run(0.2f);
        // One card costs 25, so 20 + 9 - 25 = 4 are left. That is too little for another one, and
        // the button is off.
        Assert.Equal(("4/25", false), (Screens.Find<Label>("exp-COMMON")!.Text, Screens.Find("take-COMMON")!.Enabled));
        Assert.True(Screens.Click("hide-reward"));
        Assert.Null(Battle.Board);
    }

    /// <summary>The server refuses a reward that is claimed within <see cref="ComputerBattle.ShortestBattle"/> of the deal.</summary>
    [Fact]
    public void The_quickest_battle_lasts_long_enough_for_its_reward()
    {
        TCG_Manager.Instance.OnClick_ShowCanvas();
        // Looks through seeds 0 to 99 for one deal that the player begins and one that the other
        // side begins, as the order of turns changes how long a battle takes. First throws if
        // there is no such deal.
        foreach (var deal in new[] { true, false }.Select(static begins => Enumerable.Range(0, 100).Select(Deal).First(d => new ComputerBattle(d).IsMyTurn == begins)))
        {
            double start = _game.World.Time.RealNow;
            Begin(deal);
            for (int card = 0; TCG_ManagerBattleReward.Instance.Outcome is null; card++)
            {
                _game.World.RunUntil(static () => Battle.CanIPlayACard == WhoseTurn.MINE || TCG_ManagerBattleReward.Instance.Outcome is not null, 20f);
                // The player moves 0.3 seconds after getting the turn, which keeps the battle
                // close to its shortest length.
                _game.World.Run(0.3f);
                Battle.Select(card);
                // The wait above can also end because the battle is over. The board is full then,
                // and FirstOrDefault gives 0, which is no slot, where First would throw.
                Battle.OnClick_SelectBattleField(Enumerable.Range(1, CardBoard.Slots).FirstOrDefault(static s => Battle.Board![s] is null));
            }

            Assert.InRange(_game.World.Time.RealNow - start, ComputerBattle.ShortestBattle.TotalSeconds, 15d);
            Screens.Click("hide-reward");
        }
    }

    [Theory]
    [InlineData(0f, "")]
    [InlineData(6f, "")]
    [InlineData(6f, "FAIL†" + TryAgain.Busy)]
    public void A_battle_that_was_not_paid_when_the_game_closed_is_paid_the_next_time(float seconds, string answer)
    {
        string reward = _game.Web.Replies["getRewards"];
        _game.Web.Replies["getRewards"] = answer;
        AllStaticMemberVariable.basicUser = Player;
        TCG_Manager.Instance.OnClick_ShowCanvas();
        var deal = Deal(3);
        Begin(deal);
        // A battle has nine moves. The player makes five of them when beginning and four
        // otherwise, and in that case the ninth is left to the other side.
        for (int card = 0; card < (new ComputerBattle(deal).IsMyTurn ? 5 : 4); card++)
        {
            _game.World.RunUntil(static () => Battle.CanIPlayACard == WhoseTurn.MINE, 20f);
            Battle.Select(card);
            Battle.OnClick_SelectBattleField(Enumerable.Range(1, CardBoard.Slots).First(static s => Battle.Board![s] is null));
        }

        _game.World.Run(seconds);
        // Forgets the claims of the old world, so that the one found at the end comes from the new
        // world.
        _game.Web.Requests.Clear();
        _game.Web.Replies["getRewards"] = reward;
        using var world = new World(GameComposition.Catalogue());
        // The new world shares the storage with the old one, and the unpaid battle has to be found
        // there.
        GameState.Reset(world, _game.Storage, _game.Web);
        GameState.ServerAddress = "http://127.0.0.1";
        AllStaticMemberVariable.basicUser = Player;
        // The second visit shows that a battle is not claimed again once it has been paid.
        for (int visit = 0; visit < 2; visit++)
        {
            TCG_Manager.Instance.OnClick_ShowCanvas();
            world.Run(0.5f);
            TCG_Manager.Instance.OnClick_HideCanvas();
        }

        var claim = Assert.Single(_game.Web.Requests, static a => a["func"] == "getRewards");
        Assert.Equal(deal.secret, claim["secretKey"]);
        Assert.NotNull(ComputerBattle.Replay(deal, claim["gameLog"]));
    }

    [Fact]
    public void The_move_of_an_old_battle_never_lands_on_a_new_board()
    {
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Begin(Deal(3));
        _game.World.RunUntil(static () => Battle.CanIPlayACard == WhoseTurn.MINE, 10f);
        Battle.Select(0);
        Battle.OnClick_SelectBattleField(9);
        _game.World.Run(1.5f);
        // The player must begin the new battle. If the other side did, it could rightly fill a
        // slot within the 3 seconds, and the check for an empty board would fail.
        var next = Enumerable.Range(0, 100).Select(static s => Deal(s)).First(static d => new ComputerBattle(d).IsMyTurn);
        Begin(next);
        _game.World.Run(3f);
        Assert.All(Enumerable.Range(1, CardBoard.Slots), static s => Assert.Null(Battle.Board![s]));
        Assert.Equal(WhoseTurn.MINE, Battle.CanIPlayACard);
    }

    [Fact]
    public void Moves_between_players_come_to_the_board_once_and_in_their_order()
    {
        var hand = CardDesign.All.Take(5).Select(static c => c.ToCard()).ToList();
        // With this reply, opening the cards leads straight into battle ABC, and initPVPFull then
        // supplies the hands and the sides.
        _game.Web.Replies["checkForMePVP"] = "OK_PVP_FOUND_REDIRECTING†ABC†1†1";
        _game.Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Playing });
        _game.Web.Replies["initPVPFull"] = JsonSerializer.Serialize(new TCG_JSONFull
        {
            status = "OK",
            i_am = TCG_JSONTurn.Their,
            first_turn = TCG_JSONFull.MineFirst,
            covered_cards = 1,
            deckMine = new() { jsonTCGCards = [.. hand.Select(static _ => new TCG_JSONCard())] },
            deckTheir = new() { jsonTCGCards = hand },
            accountDataMine = new() { user_name_styled = "Ben", player = new() { Id = 5, Name = "Ben" } },
        });
        // The second turn brings its card along, and the board has to show that card, hand[4], for
        // position 0 of the other side.
        Says(Turn(1, TCG_JSONTurn.Mine, 0, 1), Turn(2, TCG_JSONTurn.Their, 0, 9) with { card = hand[4] });
        TCG_Manager.Instance.OnClick_ShowCanvas();
        _game.World.Run(1f);
        Assert.Equal((1, 9), (Battle.Board!.Mine[0].Slot, Battle.Board.Theirs[0].Slot));
        Assert.Equal((hand[4], WhoseTurn.MINE_PVP), (Battle.Board.Theirs[0].Card, Battle.CanIPlayACard));

        // If a move doesn't reach the server, the card stays selected.
        Battle.Select(1);
        // There is no reply for putCardInPos yet, so this move fails and can be repeated below
        // with the same card.
        Battle.OnClick_SelectBattleField(5);
        _game.World.Run(0.2f);
        Assert.Equal(1, Battle.SelectedIndex);

        _game.Web.Replies["putCardInPos"] = JsonSerializer.Serialize(Turn(3, TCG_JSONTurn.Mine, 1, 5));
        Battle.OnClick_SelectBattleField(5);
        _game.World.Run(0.2f);
        Assert.Equal((5, WhoseTurn.THEIR_PVP), (Battle.Board.Mine[1].Slot, Battle.CanIPlayACard));
        // The status lists the turns from the start again. Turns 1 to 3 are on the board already,
        // so turn 4 is the one to add.
        Says(Turn(1, TCG_JSONTurn.Mine, 0, 1), Turn(2, TCG_JSONTurn.Their, 0, 9), Turn(3, TCG_JSONTurn.Mine, 1, 5), Turn(4, TCG_JSONTurn.Their, 4, 3));
        _game.World.Run(1f);
        Assert.Equal((3, WhoseTurn.MINE_PVP), (Battle.Board.Theirs[4].Slot, Battle.CanIPlayACard));

        List<string> told = [];
        Screens.Noticed += told.Add;
        TCG_Manager.Instance.OnClick_HideCanvas();
        // The same status stays in place for these 20 seconds, and it must not lead to a second
        // notice.
        _game.World.Run(20f);
        Assert.Single(told);

        // Replaces the whole reply, so a call has to list the earlier turns too. It shows on the
        // board after the next request for the status.
        void Says(params TCG_JSONTurn[] turns) => _game.Web.Replies["statusBattle"] = JsonSerializer.Serialize(
            new TCG_JSONTurns { isGameOver = TCG_JSONTurns.No, jsonTCGGameTurns = [.. turns], secondsLeft = 50 });
    }

    [Fact]
    public void Making_a_battle_again_after_a_lost_answer_leads_to_the_first_one()
    {
        TCG_Manager.Instance.OnClick_ShowCanvas();
        _game.World.Run(0.5f);
        Screens.Click("pvp");
        _game.World.Run(0.5f);
        // The cards were opened while no battle was found. From here the server refuses a new one
        // and reports ABC, as it would if the first attempt had worked and its answer had been
        // lost.
        _game.Web.Replies["createPVP"] = "FAIL†You have a battle already";
        _game.Web.Replies["checkForMePVP"] = "OK_PVP_FOUND_REDIRECTING†ABC†1†1";
        _game.Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Waiting, win_reward = "GLORY", isMine = true });
        Assert.True(Screens.Click("make-battle"));
        _game.World.Run(0.5f);
        Assert.Equal("ABC", Screens.Find<Label>("share-key")?.Text);
    }

    [Fact]
    public void An_invitation_shows_its_terms_and_declining_it_leads_back_to_the_old_battle()
    {
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Begin(Deal(3));
        _game.Web.Replies["doesPVPexists"] = "OK†";
        _game.Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Waiting, win_reward = "GLORY" });
        // The key is given in small letters and shown in capitals.
        TCG_ManagerBattlePvEorPvP.Instance.setBattle("abc");
        _game.World.Run(0.5f);
        Assert.Equal("ABC", Screens.Find<Label>("share-key")!.Text);
        Assert.True(Screens.Click("cancel-battle"));
        _game.World.Run(0.2f);
        Assert.NotNull(Screens.Find("slot-1"));
        _game.World.Run(9f);
        // A single loadPVP after 9 more seconds shows that declining also ends the requests about
        // the invitation.
        Assert.Single(_game.Web.Requests, static a => a["func"] == "loadPVP");
    }

    /// <summary>
    /// Cards are counted from 0 and slots from 1. The card itself stays unset unless the caller
    /// adds it using with.
    /// </summary>
    private static TCG_JSONTurn Turn(
        int id, string who, int card, int slot) => new() { id = id, i_am = who, card_pos = card, slot_pos = slot, status = "OK", dateDiffinSeconds = 50 };

    /// <summary>
    /// The hands are the same for any seed: the first five designs for the player and the next five
    /// for the other side, so there must be at least ten. Deals differ in the seed and the secret
    /// made from it, and this settles who begins.
    /// </summary>
    private static TCG_JSONDeal Deal(int seed) => new()
    {
        seed = seed,
        secret = "secret " + seed,
        deckMine = [.. CardDesign.All.Take(5).Select(static c => c.ToCard())],
        jsonTCGCards = [.. CardDesign.All.Skip(5).Take(5).Select(static c => c.ToCard())],
    };

    /// <summary>
    /// The reply must be in place before initGame asks for the deal, and the 0.2 seconds let it
    /// arrive. Called during a battle, it replaces that battle with the new one.
    /// </summary>
    private void Begin(TCG_JSONDeal deal)
    {
        _game.Web.Replies["battleAI"] = JsonSerializer.Serialize(deal);
        Battle.initGame(new TCG_JSONOpponent { opponent_key = "Kimi_Nakano", opponent_name = "Kimi Nakano" });
        _game.World.Run(0.2f);
    }

    private void Press(Key key) => Screens.Press(key);
}
