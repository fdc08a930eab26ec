namespace Kobura.Protocol.Rooms;

/// <summary>A networked object. Every client of the room creates it from the same template.</summary>
/// <param name="Id">The object's number, from its maker's range in <see cref="ObjectIds"/>.</param>
/// <param name="Owner">
/// Number of the player who moves the object. It disappears with that player. An object with 0 belongs to the room: it stays, and the master moves it.
/// </param>
/// <param name="Data">Additional data from the maker, packed by <see cref="Values"/>.</param>
/// <param name="State">The latest <see cref="ObjectState"/>.</param>
public sealed record ObjectRow(int Id, int Owner, string Template, byte[] Data, byte[] State);
