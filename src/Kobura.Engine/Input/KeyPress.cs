namespace Kobura.Engine;

/// <summary>A key that went down, or repeats while it is held.</summary>
/// <param name="Key">The key's meaning in screens: a gamepad's button stands for the key that does the same.</param>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Control = false)
{
    /// <summary>The key or button that was really pressed.</summary>
    public Key Pressed { get; init; } = Key;

    public bool Repeats { get; init; }
}
