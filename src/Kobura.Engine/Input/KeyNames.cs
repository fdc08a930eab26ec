/*
 * Turns a key into the text that a player reads for it. A table holds the wording for keys whose
 * enum name would read badly, such as punctuation, modifiers, gamepad and mouse buttons. The other
 * keys get their text from the enum name itself.
 */
namespace Kobura.Engine;

public static class KeyNames
{
    /// <summary>
    /// Index initializers overwrite, so if two members of Key shared a value, the later text would
    /// win instead of the constructor throwing.
    /// </summary>
    private static readonly Dictionary<Key, string> SpecialNames = new()
    {
        [Key.None] = "–",
        [Key.Space] = "Space",
        [Key.Escape] = "Esc",
        [Key.Enter] = "Enter key",
        [Key.Delete] = "Del",
        [Key.LeftShift] = "Shift",
        [Key.RightShift] = "Right Shift",
        [Key.LeftControl] = "Ctrl",
        [Key.RightControl] = "Right Ctrl",
        [Key.LeftAlt] = "Alt",
        [Key.RightAlt] = "Right Alt",
        [Key.Home] = "Home key",
        [Key.End] = "End key",
        [Key.PageUp] = "Page up",
        [Key.PageDown] = "Page down",
        [Key.CapsLock] = "Caps Lock",
        [Key.Grave] = "`",
        [Key.Apostrophe] = "'",
        [Key.Comma] = ",",
        [Key.Minus] = "-",
        [Key.Period] = ".",
        [Key.Slash] = "/",
        [Key.Semicolon] = ";",
        [Key.Equal] = "=",
        [Key.LeftBracket] = "[",
        [Key.Backslash] = "\\",
        [Key.RightBracket] = "]",
        [Key.KeypadEnter] = "Num Enter",
        [Key.PadSouth] = "Lower button",
        [Key.PadEast] = "Right button",
        [Key.PadWest] = "Left button",
        [Key.PadNorth] = "Upper button",
        [Key.PadUp] = "D-pad up",
        [Key.PadDown] = "D-pad down",
        [Key.PadLeft] = "D-pad left",
        [Key.PadRight] = "D-pad right",
        [Key.PadLeftShoulder] = "Left bumper",
        [Key.PadRightShoulder] = "Right bumper",
        [Key.PadLeftTrigger] = "Left trigger",
        [Key.PadRightTrigger] = "Right trigger",
        [Key.PadMenu] = "Menu button",
        [Key.PadView] = "View button",
        [Key.PadLeftStick] = "Press left stick",
        [Key.PadRightStick] = "Press right stick",
        [Key.MouseLeft] = "Left click",
        [Key.MouseRight] = "Right click",
        [Key.MouseMiddle] = "Wheel click",
    };

    /// <summary>
    /// Looks in the table first and otherwise trims the enum name: a member named Digit5 gives "5",
    /// Keypad7 gives "Num 7", and a name without these parts stays as it is. A value without a
    /// member shows as its number.
    /// </summary>
    public static string Of(Key key) =>
        SpecialNames.TryGetValue(key, out string? name) ? name : key.ToString().Replace("Digit", "").Replace("Keypad", "Num ");
}
