using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

/// <summary>When the wheel begins to turn, the server has already given the prize to the player.</summary>
public abstract class WheelMenu : SideMenu
{
    private Action? _take;

    protected FortuneWheel Wheel { get; } = new() { Name = "wheel" };

    /// <param name="take">Updates the balance that the player sees.</param>
    /// <param name="told">Tells the player about the prize once the wheel has stopped.</param>
    /// <param name="turns">Number of full turns before the wheel stops; 0 for a wheel with many slots.</param>
    protected void TurnTo(int slot, Action take, Action told, int turns = 0)
    {
        _take = take;
        Wheel.SpinTo(slot, () =>
        {
            UntoldPrize.MarkAsTold();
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
