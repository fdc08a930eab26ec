/*
 * Shows the wheel of fortune and lets the player spin it. Load asks for the won slots and then the
 * number of spins, and Show copies both into Wheels, which holds the shared state. A click sends
 * the spin to the server; Turn stores the reply at once, but shows the outcome only when the wheel
 * has stopped. If the switch is on, SpinAgain then starts the next round through the same click
 * handler.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Accounts;

/// <summary>The wheel of fortune. The server draws the slot; the wheel only shows it.</summary>
[Screen("wheel")]
[MenuDoor("Wheel of fortune", "wheel", "A spin for every day", Order = 40)]
public sealed partial class WheelOfFortune : SideMenu
{
    protected override string Title => "Wheel of fortune";

    protected override string Icon => "wheel";

    protected override void OnBuilt()
    {
        _spin.Clicked = OnClick_Spin;
        Load();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // The wheel is moved by hand each frame with real time; when Turn returns true, a click is
        // played.
        if (_wheel.Turn(World.Time.RealDelta))
        {
            AudioManagerArchive.Instance.playAudioClick2();
        }
    }

    private void OnClick_Spin()
    {
        AudioManagerArchive.Instance.playAudioClick();
        _result.Text = "";
        // The button is handed to Send along with the request, and Turn receives the reply. Only
        // the status for too few spins gets its own wording; null leaves others to Send.
        this.Send("spinWheel", _spin, Turn, explain: static status => status == "NOT_ENOUGH_SPINS" ? "Not enough Spins" : null);
    }

    /// <summary>
    /// Reads three fields of the reply: 1 is the slot, 2 the spins left, and 3 is "1" if the slot
    /// is newly won.
    /// </summary>
    private void Turn(ApiReply reply)
    {
        int slot = int.Parse(reply[1], CultureInfo.InvariantCulture);
        bool isNew = reply[3] == "1";
        Wheels.Spins = int.Parse(reply[2], CultureInfo.InvariantCulture);
        // Recorded before the animation, so the win is kept even if the screen closes while the
        // wheel turns. The labels are only updated at the end and don't give the result away.
        Wheels.Win(slot);
        // Blocks another spin while the wheel turns; ShowCounts turns the button on again if spins
        // are left.
        _spin.Enabled = false;
        _wheel.SpinTo(slot, () =>
        {
            _wheel.Light(slot);
            _result.Text = isNew ? "unlocked!" : "already unlocked";
            if (isNew)
            {
                AudioManagerArchive.Instance.playAudioSucess();
            }

            ShowCounts();
            // Must follow ShowCounts, which has just set Enabled from the spins left, so the
            // series ends by itself at 0.
            if (_keep.Value && _spin.Enabled)
            {
                StartRoutine(SpinAgain());
            }
        });
    }

    private IEnumerable<Wait> SpinAgain()
    {
        yield return Wait.RealSeconds(1.2f);
        // Checked again because the player may have turned the switch off, or started a spin,
        // during the pause.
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
                // The second request waits for the first, as Show needs both replies together.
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
        _state.Children.Add(BlankState.Failed("The server can't be reached.", Load));
    }

    private void Show(ApiReply slots, ApiReply stats)
    {
        if (!PlayerProgress.TakeWheels(slots) || !stats.IsOk || !int.TryParse(stats[2], CultureInfo.InvariantCulture, out int spins))
        {
            Fail();
            return;
        }

        _state.Children.Clear();
        Wheels.Spins = spins;
        // The number of slots is set before any of them is lit. Slots count from 1, hence the
        // range from 1 to Count.
        _wheel.Slots = Wheels.Count;
        foreach (int slot in Enumerable.Range(1, Wheels.Count).Where(Wheels.Has))
        {
            _wheel.Light(slot);
        }

        _content.Visible = true;
        ShowCounts();
    }

    private void ShowCounts()
    {
        int spins = Wheels.Spins;
        _spins.Text = $"Spins: {spins}";
        _unlocked.Text = $"Unlocked: {Wheels.Won}/{Wheels.Count}";
        _spin.Enabled = spins > 0;
        // Fills the line only while it is empty, so the result of the last spin isn't overwritten
        // when it used up the final spin.
        if (spins == 0 && _result.Text.Length == 0)
        {
            _result.Text = "Not enough Spins";
        }
    }
}
