namespace Kobura.Stage.Models;

/// <param name="Lean">Negative for letters that lean back.</param>
/// <param name="GapShare">Additional space between letters, in parts of their size.</param>
/// <param name="UnevennessShare">How far the letters leave their line, in parts of their size.</param>
/// <param name="RiseShare">How far a line rises, in parts of its length.</param>
public sealed record Handwriting(
    float Lean = 0.16f, float WidthFactor = 1f, float SizeFactor = 1f, float GapShare = 0f, float UnevennessShare = 0.05f, float RiseShare = 0f, bool HasFeltPen = false, bool IsCapitalsOnly = false)
{
    public string ApplyCase(string text) => IsCapitalsOnly ? text.ToUpperInvariant() : text;
}
