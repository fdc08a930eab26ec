/*
 * Looks each key up in the menu's grip table and passes actions that start with "Menu" to Chosen,
 * while other actions press the clock button of that name.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Reserves the gamepad's buttons for the action menu while this widget has the focus.</summary>
public sealed class PadGrip : Widget
{
    public required Action<string> Chosen { get; init; }

    public override bool CanFocus => true;

    protected override bool OnKey(KeyPress key)
    {
        if (Controls.MenuGripActions.TryGetValue(key.ActualKey, out string? action))
        {
            if (action.StartsWith("Menu", StringComparison.Ordinal))
            {
                Chosen(action);
            }
            else
            {
                // First throws if no clock button has the name, so each such action needs one.
                Doors.All<ClockButton>().First(b => b.Name.Equals(action, StringComparison.OrdinalIgnoreCase)).Press(GameState.World);
            }

            return true;
        }

        return false;
    }
}
