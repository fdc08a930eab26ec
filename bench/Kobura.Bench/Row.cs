namespace Kobura.Bench;

/// <summary>One line of the table.</summary>
/// <param name="Goal">The most it may be, or the least if <paramref name="MoreIsBetter"/>.</param>
public sealed record Row(string What, double Value, string Unit, double? Goal = null, bool MoreIsBetter = false)
{
    /// <summary>What else there is to say of the number.</summary>
    public string Remark { get; init; } = "";

    public bool IsMet => Goal is not { } goal || (MoreIsBetter ? Value >= goal : Value <= goal);
}
