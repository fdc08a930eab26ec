namespace Kobura.Engine;

/// <param name="Key">Meaning in menus, such as Enter for a gamepad's lower button.</param>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Control = false)
{
    public Key ActualKey { get; init; } = Key;

    public bool IsRepeat { get; init; }
}
