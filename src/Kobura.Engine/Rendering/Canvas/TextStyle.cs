namespace Kobura.Engine;

/// <summary>How a piece of text is set. Without a colour it takes that of its surroundings.</summary>
public readonly record struct TextStyle(float Size, bool Bold = false, Color? Color = null);
