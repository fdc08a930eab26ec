namespace Kobura.Bench;

/// <summary>Marks a topic that measures no time, so that other work doesn't change its result. It runs beside the topics of other rows.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class CountsAttribute(string row) : Attribute
{
    /// <summary>Topics of the same row run one after the other.</summary>
    public string Row { get; } = row;
}
