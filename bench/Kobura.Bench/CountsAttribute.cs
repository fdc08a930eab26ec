namespace Kobura.Bench;

/// <summary>A topic that measures no time, and may therefore run beside others.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class CountsAttribute(string row) : Attribute
{
    /// <summary>Topics of the same row run one after the other.</summary>
    public string Row { get; } = row;
}
