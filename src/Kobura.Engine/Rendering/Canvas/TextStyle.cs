namespace Kobura.Engine;

/// <summary>How a piece of text is set. Without a colour it takes that of its surroundings.</summary>
public readonly record struct TextStyle(float Size, bool Bold = false, Color? Color = null)
{
    public bool Slanted { get; init; }

    public bool Underlined { get; init; }

    public bool Struck { get; init; }

    /// <summary>Colour behind the text, as of a marker pen.</summary>
    public Color? Marker { get; init; }

    /// <summary>How far it stands above the base line.</summary>
    public float Rise { get; init; }

    /// <summary>Degrees by which each letter is turned to the left.</summary>
    public float Turn { get; init; }

    /// <summary>Where the line lies that begins with it; null leaves it to the label.</summary>
    public Align? Align { get; init; }
}
