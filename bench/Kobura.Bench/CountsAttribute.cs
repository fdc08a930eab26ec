namespace Kobura.Bench;

/// <summary>A topic that measures no time, but counts what others' work doesn't change: it runs beside those of other rows.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class CountsAttribute(string row) : Attribute
{
    /// <summary>Topics of the same row run one after the other.</summary>
    public string Row { get; } = row;
}
