/*
 * Runs the wheel of fortune, from loading the player's wins and spins to showing each prize. Load
 * asks for the data and Show fills the screen. A press on the button sends the request, Turn
 * stores the reply and starts the wheel, and the result appears only when the wheel stops. Wheels
 * holds the spins and wins that ShowCounts and the prize rows read. If the toggle is on, SpinAgain
 * starts the next round.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Economy;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

[Screen("wheel")]
[MenuDoor("Wheel of fortune", "wheel", "A spin for every day, a hundred things to win", Order = 40, Group = MenuGroup.Prizes)]
public sealed partial class WheelOfFortune : WheelMenu
{
    protected override string Title => "Wheel of fortune";

    protected override string Icon => "wheel";

    protected override void OnBuilt()
    {
        _spin.Clicked = OnClick_Spin;
        // The beads keep the order of WheelSlot.All, so each bead stands for the slot at the same
        // place in the list.
        Wheel.Beads = [.. WheelSlot.All.Select(static s => new FortuneWheel.Bead(IconOf(s), s.Amount.ToString(CultureInfo.InvariantCulture)))];
        Load();
    }

    private static string IconOf(WheelSlot slot) => slot.Prize switch
    {
        WheelPrize.Frame => "picture",
        WheelPrize.Loyalty => Currency.Loyalty.Icon,
        WheelPrize.Light => "target",
        WheelPrize.Paint => "paint",
        _ => Currency.Points.Icon,
    };

    private static string NameOf(WheelSlot slot) => slot.Prize switch
    {
        WheelPrize.Frame => $"Picture frame {slot.Amount}",
        WheelPrize.Light => "Any colour for the light of your blaster",
        WheelPrize.Paint => "Extra paint in each box",
        WheelPrize.Loyalty => slot.Amount == 1 ? "1 loyalty point" : $"{slot.Amount} loyalty points",
        _ => slot.Amount == 1 ? "1 unlock point" : $"{slot.Amount} unlock points",
    };

    private void OnClick_Spin()
    {
        (_result.Text, _frame.Visible) = ("", false);
        this.Send("spinWheel", _spin, Turn, explain: static status => status == "NOT_ENOUGH_SPINS" ? "Not enough Spins" : null);
    }

    private void Turn(ApiReply reply)
    {
        // After the first field, the reply has to carry at least five whole numbers: the slot, the
        // spins left, 1 if the prize is new, and two values for Purse.Take. Slot numbers start at
        // 1, so slot 7 is WheelSlot.All[6].
        int[] numbers = [.. reply.Fields.Skip(1).Select(static n => int.Parse(n, CultureInfo.InvariantCulture))];
        var slot = WheelSlot.All[numbers[0] - 1];
        // Taken from the reply, because Wheels.Win below records the slot long before the result
        // text is chosen.
        bool isNew = numbers[2] == 1;
        Wheels.Spins = numbers[1];
        Wheels.Win(slot.Number);
        // Stays off while the wheel turns; ShowCounts turns it on again afterwards if spins are
        // left.
        _spin.Enabled = false;
        TurnTo(slot.Number, () => Purse.Take(numbers[3], numbers[4]), () =>
        {
            Wheel.MarkWon(slot.Number);
            _result.Text = isNew ? NameOf(slot) : "You have this one already";
            (_frame.Visible, _frame.Frame) = (slot.Prize == WheelPrize.Frame, slot.Amount);
            if (isNew)
            {
                AudioManagerArchive.Instance.playAudioSucess();
                if (slot.Prize == WheelPrize.Points)
                {
                    Interface!.Notice("Unlock points buy special unlocks, here in the menu");
                }
            }

            // Has to come after the result text, which it would otherwise fill when no spins are
            // left, and before the check of _spin.Enabled, which it sets.
            ShowCounts();
            _prizes.Refresh();
            _prizes.Reveal(slot.Number - 1);
            if (_keep.Value && _spin.Enabled)
            {
                StartRoutine(SpinAgain());
            }
        });
    }

    private IEnumerable<Wait> SpinAgain()
    {
        // Leaves time to read the result. Both conditions are tested again afterwards, since the
        // player may have changed the toggle meanwhile.
        yield return Wait.RealSeconds(1.2f);
        if (_keep.Value && _spin.IsUsable)
        {
            OnClick_Spin();
        }
    }

    private void Load()
    {
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        _content.Visible = false;
        AccountProfile.Ensure(this, isThere =>
        {
            if (isThere)
            {
                // The second request starts only when the first has been answered, as Show needs
                // both replies.
                WebApi.Ask(this, "getSpins", null, slots => WebApi.Ask(this, "getRewardedPointsAndStats", null, stats => Show(slots, stats)));
            }
            else
            {
                Fail();
            }
        });
    }

    private void Fail()
    {
        _state.Children.Clear();
        _state.Children.Add(BlankState.Failed(Load));
    }

    private void Show(ApiReply slots, ApiReply stats)
    {
        // The order matters: stats[2] is read only once stats is known to be OK. One failed part
        // is enough for the failure notice.
        if (!PlayerProgress.TakeWheels(slots) || !stats.IsOk || !int.TryParse(stats[2], CultureInfo.InvariantCulture, out int spins))
        {
            Fail();
            return;
        }

        _state.Children.Clear();
        Wheels.Spins = spins;
        foreach (var slot in WheelSlot.All.Where(static s => Wheels.Has(s.Number)))
        {
            Wheel.MarkWon(slot.Number);
        }

        _content.Visible = true;
        _prizes.Show(WheelSlot.All, PrizeRow);
        ShowCounts();
    }

    private void ShowCounts()
    {
        int spins = Wheels.Spins;
        _spins.Text = $"Spins: {spins}";
        _unlocked.Text = $"Unlocked: {Wheels.WonCount}/{WheelSlot.All.Count}";
        _spin.Enabled = spins > 0;
        // Only an empty result line is filled, so a prize won with the last spin stays readable.
        if (spins == 0 && _result.Text.Length == 0)
        {
            _result.Text = "Not enough Spins";
        }

        var goals = Doors.All<WheelGoal>().Where(static g => !g.IsForQZ || EditionHas.WheelOfFortune).ToArray();
        // Finds the nearest goal still ahead. With goals at 10, 25 and 50 and 12 wins, it is 25;
        // with exactly 25 wins, it is 50. Past the last goal, DefaultIfEmpty supplies 0, where Min
        // alone would throw, and the caption stays empty.
        int next = goals.Where(static g => g.Wins > Wheels.WonCount).Select(static g => g.Wins).DefaultIfEmpty().Min();
        _goalAt.Text = next == 0 ? "" : $"At {next} wins:";
        // If two goals need the same number of wins, only the first is named.
        _goal.Text = goals.FirstOrDefault(g => g.Wins == next)?.Name ?? "";
    }
}
