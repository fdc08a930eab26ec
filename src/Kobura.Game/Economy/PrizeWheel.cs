/*
 * Gives a prize for a watched tip: spins in editions with the wheel of fortune, else loyalty
 * points. The server draws the prize, and the wheel only turns to a slot that fits it. ShowTip
 * leads through the request to Turn, which hands TurnTo the storing of the balance and the showing
 * of the result. At the end ShowTipsLeft asks again how many tips remain.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Economy;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

[Screen("prize-wheel")]
[MenuDoor("Prize wheel", "gift", "Read a tip and win something", Order = 42, Group = MenuGroup.Prizes)]
public sealed partial class PrizeWheel : WheelMenu
{
    /// <summary>
    /// Rank of each slot, as an index into VideoPrize.Ranks. Each rank that the server can draw
    /// needs at least one slot here, or Turn has none to choose from.
    /// </summary>
    private static readonly int[] SlotRanks = [0, 5, 3, 5, 4, 6, 2, 5, 3, 5, 4, 1, 5, 3, 6, 5, 4, 2];

    protected override string Title => "Prize wheel";

    protected override string Icon => "gift";

    protected override bool IsShort => true;

    private static Currency PrizeCurrency => EditionHas.WheelOfFortune ? Currency.Spins : Currency.Loyalty;

    protected override void OnBuilt()
    {
        _spin.Clicked = ShowTip;
        ShowTipsLeft();
        Wheel.Beads = [.. SlotRanks.Select(static rank => new FortuneWheel.Bead(PrizeCurrency.Icon, Prize(VideoPrize.Ranks[rank]).ToString(CultureInfo.InvariantCulture)))];
    }

    private static int Prize(VideoPrize rank) => EditionHas.WheelOfFortune ? rank.Spins : rank.Loyalty;

    private void ShowTipsLeft()
    {
        _spin.Enabled = false;
        AccountProfile.Ensure(this, _ => ShopGoods.Load(this, goods =>
        {
            _left.Text = goods is null ? BlankState.NoServerText : $"Left today: {goods.wheelTips}";
            // Without goods the comparison with null is false, so the button stays off.
            _spin.Enabled = goods?.wheelTips > 0;
        }));
    }

    private void ShowTip()
    {
        _result.Text = _rank.Text = "";
        IAdverts.Usual.Show(World, () => this.Send(EditionHas.WheelOfFortune ? "addSpins" : "addLoyalty", _spin, Turn));
    }

    private void Turn(ApiReply reply)
    {
        int[] numbers = [.. reply.Fields.Skip(1).Select(static n => int.Parse(n, CultureInfo.InvariantCulture))];
        // After the status, the reply has to hold the prize, rank and new balance in this order.
        var (prize, rank, balance) = (numbers[0], numbers[1], numbers[2]);
        // Slots count from 1 and array indexes from 0. Rank 2, for example, is at slots 7 and 18,
        // and chance picks one of them.
        int[] places = [.. Enumerable.Range(1, SlotRanks.Length).Where(i => SlotRanks[i - 1] == rank)];
        _spin.Enabled = false;
        // The wheel makes 2 to 5 full turns first, as the upper limit of Next is excluded.
        TurnTo(places[Random.Shared.Next(places.Length)], () => Take(prize, balance), () =>
        {
            ShowTipsLeft();
            _rank.Text = $"Rank: {rank}";
            _result.Text = prize == 0 ? "Nothing this time" : EditionHas.WheelOfFortune ? $"Spins won: {prize}" : $"Loyalty points won: {prize}";
            if (prize > 0)
            {
                AudioManagerArchive.Instance.playAudioSucess();
            }
        }, turns: Random.Shared.Next(2, 6));
    }

    private static void Take(int prize, int balance)
    {
        if (EditionHas.WheelOfFortune)
        {
            Wheels.Spins = balance;
        }
        else
        {
            // The reply has only the new balance, so the total ever collected is counted up here
            // by the prize.
            Purse.Take(balance, AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED + prize);
        }
    }
}
