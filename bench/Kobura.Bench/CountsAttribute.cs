namespace Kobura.Bench;

/// <summary>A topic that measures no time, and may therefore run beside others.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class CountsAttribute(string row) : Attribute
{
    /// <summary>Name of the queue in which the topic waits its turn. Queues run side by side.</summary>
    public string Row { get; } = row;
}
