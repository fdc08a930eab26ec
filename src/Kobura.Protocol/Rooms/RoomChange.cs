namespace Kobura.Protocol.Rooms;

/// <summary>Changes to a room. Fields that are null stay unchanged. A property with the value null is removed.</summary>
/// <param name="Properties">A table of the changed properties, packed by <see cref="Values"/>.</param>
public sealed record RoomChange(byte[]? Properties, bool? Open, bool? Visible);
