namespace Kobura.Bench;

/// <summary>A measured value, printed as one line.</summary>
/// <param name="Goal">Largest good value, or the least one if <paramref name="MoreIsBetter"/>; null for none.</param>
public sealed record Row(string What, double Value, string Unit, double? Goal = null, bool MoreIsBetter = false)
{
    public string Remark { get; init; } = "";

    public bool IsMet => Goal is not { } goal || (MoreIsBetter ? Value >= goal : Value <= goal);
}
