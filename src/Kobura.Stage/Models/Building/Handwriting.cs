namespace Kobura.Stage.Models;

/// <summary>How somebody writes by hand.</summary>
/// <param name="Lean">How far the letters lean forward; below 0 they lean back.</param>
/// <param name="Wide">Width of a letter, in parts of the printed one.</param>
/// <param name="Size">Height of a letter, in the same way.</param>
/// <param name="Space">Room between letters, in parts of their size.</param>
/// <param name="Dance">How far the letters leave their line.</param>
/// <param name="Climb">How far a line rises on its way.</param>
/// <param name="IsThick">Written with a felt pen.</param>
/// <param name="IsCapital">Writes as on plans, in capitals only.</param>
public sealed record Handwriting(
    float Lean = 0.16f, float Wide = 1f, float Size = 1f, float Space = 0f, float Dance = 0.05f, float Climb = 0f, bool IsThick = false, bool IsCapital = false)
{
    /// <summary>What stands on the paper when this hand has written a text.</summary>
    public string Spell(string text) => IsCapital ? text.ToUpperInvariant() : text;
}
