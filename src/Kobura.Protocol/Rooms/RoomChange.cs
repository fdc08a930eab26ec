namespace Kobura.Protocol.Rooms;

/// <summary>New values for a room. What is null stays as it was; a property set to null goes.</summary>
/// <param name="Properties">A table of the changed properties, packed by <see cref="Values"/>.</param>
public sealed record RoomChange(byte[]? Properties, bool? Open, bool? Visible);
