using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>
/// Keeps the gamepad's buttons for the action menu while it has the keyboard: the four main ones are those of the page.
/// </summary>
public sealed class PadGrip : Widget
{
    /// <summary>The buttons of the gamepad as they lie, and what each presses in the menu.</summary>
    public static readonly IReadOnlyDictionary<Key, string> Buttons = new Dictionary<Key, string>
    {
        [Key.PadWest] = "V1",
        [Key.PadNorth] = "V2",
        [Key.PadSouth] = "V3",
        [Key.PadEast] = "V4",
        [Key.PadUp] = "QUICK",
        [Key.PadDown] = "RETURN",
        [Key.PadLeft] = "CANCEL",
        [Key.PadRight] = "DROP",
    };

    /// <summary>Told which of the menu's buttons was pressed.</summary>
    public required Action<string> Chosen { get; init; }

    public override bool CanFocus => true;

    protected override bool OnKey(KeyPress key)
    {
        if (Buttons.TryGetValue(key.Pressed, out string? button))
        {
            Chosen(button);
            return true;
        }

        return false;
    }
}
