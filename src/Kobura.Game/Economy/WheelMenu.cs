using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

/// <summary>A page with a wheel that turns to a prize, which the server has drawn and given before.</summary>
public abstract class WheelMenu : SideMenu
{
    private Action? _take;

    protected FortuneWheel Wheel { get; } = new() { Name = "wheel" };

    /// <summary>Turns to a slot.</summary>
    /// <param name="take">Counts the prize to what the player has.</param>
    /// <param name="told">Tells the player, once the wheel rests.</param>
    /// <param name="turns">How often it goes round before; 0 for a large wheel.</param>
    protected void TurnTo(int slot, Action take, Action told, int turns = 0)
    {
        _take = take;
        Wheel.SpinTo(slot, () =>
        {
            UntoldPrize.Forget();
            take();
            told();
        }, turns);
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        if (Wheel.Turn(World.Time.RealDelta))
        {
            AudioManagerArchive.Instance.playAudioClick2();
        }
    }

    /// <summary>Closing the wheel tells the prize at once.</summary>
    protected override void OnHidden()
    {
        if (Wheel.IsTurning && Interface.Screen<StartMenu>() is { } menu)
        {
            _take?.Invoke();
            UntoldPrize.Tell(menu);
        }

        base.OnHidden();
    }
}
