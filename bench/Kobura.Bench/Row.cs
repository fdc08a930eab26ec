namespace Kobura.Bench;

/// <summary>One line of the table.</summary>
/// <param name="Goal">The most it may be, or the least if <paramref name="MoreIsBetter"/>.</param>
public sealed record Row(string What, double Value, string Unit, double? Goal = null, bool MoreIsBetter = false)
{
    public bool IsMet => Goal is not { } goal || (MoreIsBetter ? Value >= goal : Value <= goal);
}
