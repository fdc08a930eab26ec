/*
 * Checks the rules of the card game in memory, with no web server. The first tests build small
 * boards by hand and place cards in numbered slots, the middle ones try slot surprises and the
 * computer's choice of move, and the last ones replay whole battles from a seeded deal and count
 * the built-in cards. PlayToEnd plays a dealt battle through and is shared with the web tests,
 * which need a valid move log to claim a reward.
 */
using Kobura.Protocol.Cards;
using Kobura.Server;
using Kobura.Server.Cards;
using Xunit;

namespace Kobura.ServerTests.Cards;

public sealed class CardRulesTests
{
    [Fact]
    public void A_card_captures_lower_neighbours_only_and_captured_ones_capture_nothing()
    {
        var board = new CardBoard([Card(5, 5, 5, 5)], [Card(1, 1, 4, 9), Card(1, 1, 1, 5), Card(4, 1, 1, 1), Card(1, 4, 1, 1), Card(1, 1, 1, 1)], NoSurprises());
        board.Put(false, 4, 1);
        board.Put(false, 0, 2);
        board.Put(false, 1, 6);
        board.Put(false, 2, 8);
        board.Put(false, 3, 4);
        // The 5s face a 4 in slots 2, 4 and 8 and a 5 in slot 6, so the equal card stays. Slot 2's
        // card has a 9 towards the 1 in slot 1, yet slot 1 is not taken: captures don't chain.
        var move = board.Put(true, 0, 5)!;
        Assert.Equal([2, 4, 8], move.Captured.Select(static c => c.Slot));
        Assert.Equal((8, 2), (board.MyPoints, board.TheirPoints));
        // Card 0 of each hand is already on the board, so both calls return null. The second one
        // also aims at a taken slot.
        Assert.Null(board.Put(true, 0, 3));
        Assert.Null(board.Put(false, 0, 5));
    }

    [Fact]
    public void A_slots_luck_lets_an_equal_card_capture()
    {
        var surprises = NoSurprises();
        // The array counts from 0 and the slots from 1, so this is slot 1. Luck adds 1 there: 6
        // beats the 5 in slot 2.
        surprises[0] = SurpriseType.luck;
        var board = new CardBoard([Card(5, 5, 5, 5)], [Card(5, 5, 5, 5)], surprises);
        board.Put(false, 0, 2);
        Assert.Single(board.Put(true, 0, 1)!.Captured);
    }

    [Theory]
    [InlineData("luck", "luck", 2)]
    [InlineData("luck", "", 1)]
    [InlineData("luck", "resistant", 1)]
    [InlineData("bomb", "bomb fire", 2)]
    [InlineData("bomb", "bomb resistant", 1)]
    [InlineData("bomb", "resistant", 0)]
    [InlineData("bomb", "", -2)]
    [InlineData("fire", "fire luck bomb", 4)]
    [InlineData("fire", "fire luck", 1)]
    [InlineData("fire", "", -1)]
    [InlineData("lightning", "lightning luck", 2)]
    [InlineData("lightning", "resistant", 0)]
    [InlineData("lightning", "", -1)]
    [InlineData("nothing", "luck bomb", 0)]
    public void Surprises_help_cards_with_their_badge_and_harm_others(string slot, string badges, int bonus)
    {
        var design = new CardDesign(
            "card", "Card", RarityType.COMMON, [1, 1, 1, 1],
            [.. badges.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<SurpriseType>)], false, "");
        Assert.Equal(bonus, SlotSurprises.BonusOf(design.ToCard(), Enum.Parse<SurpriseType>(slot)));
    }

    [Fact]
    public void The_computer_attacks_then_hides_its_weakest_side()
    {
        var attack = new CardBoard([Card(3, 3, 3, 3)], [Card(1, 9, 9, 9)], NoSurprises());
        attack.Put(true, 0, 9);
        Assert.Equal(9, ComputerPlayer.Move(attack, new Dice(1))!.Captured.Single().Slot);

        // With nothing to capture, the 1 on top goes to the upper edge, where no card can face it.
        var calm = new CardBoard([Card(3, 3, 3, 3)], [Card(1, 9, 9, 9)], NoSurprises());
        Assert.Equal(1, ComputerPlayer.Move(calm, new Dice(1))!.Card.Slot);
    }

    [Fact]
    public void A_replayed_battle_ends_the_same_and_a_forged_log_is_refused()
    {
        for (int seed = 0; seed < 200; seed++)
        {
            // The dice are shared, so the order of the two deals decides which cards each hand
            // gets for a seed.
            var dice = new Dice(seed);
            var deal = new TCG_JSONDeal
            {
                seed = seed, deckMine = CardOpponent.All[3].Deal(dice), jsonTCGCards = CardOpponent.All[4].Deal(dice), map_surprises = SlotSurprises.Full,
            };
            var battle = PlayToEnd(deal);
            Assert.Equal(battle.getWinner(), ComputerBattle.Replay(deal, battle.gameLog));
            // A move is two characters and a space parts the moves. Cutting three characters drops
            // the last move, and the next line plays the first move twice. Both logs are refused
            // with null.
            Assert.Null(ComputerBattle.Replay(deal, battle.gameLog[..^3]));
            Assert.Null(ComputerBattle.Replay(deal, battle.gameLog[..2] + " " + battle.gameLog[..2]));
        }
    }

    [Fact]
    public void The_school_has_cards_for_everybody()
    {
        Assert.Equal(120, CardDesign.All.Count);
        Assert.Equal(8, CardDesign.All.Count(static c => c.IsStarterCard));
        Assert.Equal(33, CardOpponent.All.Count);
        Assert.Equal(6, CardOpponent.All.Count(static o => o.IsTimed));
        Assert.All(CardOpponent.All, static o => Assert.Equal(CardBoard.HandSize, o.Deal(new Dice(1)).DistinctBy(static c => c.card_key).Count(static c => c.card_power > 0)));
    }

    internal static ComputerBattle PlayToEnd(TCG_JSONDeal deal)
    {
        var battle = new ComputerBattle(deal);
        for (int card = 0; !battle.IsOver;)
        {
            if (battle.IsMyTurn)
            {
                // The hand is played in order into the first empty slot, so each own move is legal
                // and fills the board further.
                battle.Play(card++, Enumerable.Range(1, CardBoard.Slots).First(s => battle.Board[s] is null));
            }
            else
            {
                battle.Answer();
            }
        }

        return battle;
    }

    private static TCG_JSONCard Card(int top, int right, int down, int left) => new() { value_top = top, value_right = right, value_down = down, value_left = left };

    private static SurpriseType[] NoSurprises() => new SurpriseType[CardBoard.Slots];
}
