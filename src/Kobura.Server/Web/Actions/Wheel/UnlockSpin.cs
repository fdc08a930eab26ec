using Kobura.Protocol.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Confirms the slot that <see cref="SpinWheel"/> drew last. Field: "wheel", the slot.
/// Reply: OK, FAIL for another slot, or NOT_ENOUGH_SPINS† when nothing new was drawn.
/// </summary>
public sealed class UnlockSpin : WebAction
{
    public const string NoSpins = "NOT_ENOUGH_SPINS†";

    public override Task<string> Run(Ask ask)
    {
        int slot = ask.Number("wheel", 1, WheelSlot.All.Count);
        int drawn = ask.Player.DrawnSlot;
        if (drawn == slot)
        {
            ask.Player.DrawnSlot = 0;
        }

        return Task.FromResult(drawn == slot ? "OK" : drawn == 0 ? NoSpins : "FAIL");
    }
}
