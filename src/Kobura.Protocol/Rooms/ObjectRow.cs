namespace Kobura.Protocol.Rooms;

/// <param name="Id">The object's number, from its maker's range in <see cref="ObjectIds"/>.</param>
/// <param name="Owner">
/// Number of the player who moves the object. The object disappears when this player leaves. 0 is for objects of the room, which the master moves.
/// </param>
/// <param name="Data">Additional data from the maker, packed by <see cref="Values"/>.</param>
/// <param name="State">The latest <see cref="ObjectState"/>.</param>
public sealed record ObjectRow(int Id, int Owner, string Template, byte[] Data, byte[] State);
