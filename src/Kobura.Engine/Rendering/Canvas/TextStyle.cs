namespace Kobura.Engine;

public readonly record struct TextStyle(float Size, bool Bold = false, Color? Color = null)
{
    public bool Slanted { get; init; }

    public bool Underlined { get; init; }

    public bool Struck { get; init; }

    public Color? MarkerColor { get; init; }

    public float Rise { get; init; }

    /// <summary>Degrees by which each letter is turned to the left.</summary>
    public float Turn { get; init; }

    /// <summary>Alignment of the line that begins with this text; null takes the label's.</summary>
    public Align? Align { get; init; }
}
