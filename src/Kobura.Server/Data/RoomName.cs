namespace Kobura.Server.Data;

/// <summary>A player gave a room this name; moderators ask whose room it is.</summary>
public sealed class RoomName
{
    public required string Name { get; set; }

    public long PlayerId { get; set; }

    public DateTime Given { get; set; }
}
