namespace Kobura.Engine;

/// <summary>A key that went down, or repeats while it is held.</summary>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Control = false);
