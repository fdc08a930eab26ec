namespace Kobura.Bench;

public sealed record Row(string What, double Value, string Unit, double? Goal = null, bool MoreIsBetter = false)
{
    public string Remark { get; init; } = "";

    public bool IsMet => Goal is not { } goal || (MoreIsBetter ? Value >= goal : Value <= goal);
}
