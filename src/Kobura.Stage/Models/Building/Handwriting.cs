namespace Kobura.Stage.Models;

/// <summary>The style of a person's handwriting.</summary>
/// <param name="Lean">How far the letters lean forward; a negative number leans them back.</param>
/// <param name="Wide">Width of the letters, relative to printed ones.</param>
/// <param name="Size">Height of the letters, relative to printed ones.</param>
/// <param name="Space">Space between letters, in parts of their size.</param>
/// <param name="Dance">How far the letters leave their line, in parts of their size.</param>
/// <param name="Climb">How far a line rises, in parts of its length.</param>
/// <param name="IsThick">Whether it is written with a felt pen.</param>
/// <param name="IsCapital">Whether it has capitals only, as on plans.</param>
public sealed record Handwriting(
    float Lean = 0.16f, float Wide = 1f, float Size = 1f, float Space = 0f, float Dance = 0.05f, float Climb = 0f, bool IsThick = false, bool IsCapital = false)
{
    public string Spell(string text) => IsCapital ? text.ToUpperInvariant() : text;
}
