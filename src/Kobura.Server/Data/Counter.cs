namespace Kobura.Server.Data;

/// <summary>How often something happened to a player.</summary>
public sealed class Counter
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    public long Value { get; set; }
}
