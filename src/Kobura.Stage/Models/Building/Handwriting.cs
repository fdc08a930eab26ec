namespace Kobura.Stage.Models;

/// <param name="Lean">Negative for letters that lean back.</param>
/// <param name="GapShare">Space between letters, in parts of their size.</param>
/// <param name="UnevennessShare">How far the letters leave their line, in parts of their size.</param>
/// <param name="RiseShare">How far a line rises, in parts of its length.</param>
public sealed record Handwriting(
    float Lean = 0.16f, float Wide = 1f, float Size = 1f, float Space = 0f, float Dance = 0.05f, float Climb = 0f, bool IsThick = false, bool IsCapital = false)
{
    public string Spell(string text) => IsCapital ? text.ToUpperInvariant() : text;
}
