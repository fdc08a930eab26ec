namespace Kobura.Protocol.Rooms;

/// <summary>A networked object: every client of the room builds it from the same template.</summary>
/// <param name="Id">One of its maker's numbers, see <see cref="ObjectIds"/>.</param>
/// <param name="Owner">
/// Number of the player who moves it and with whom it goes. 0: it belongs to the room, stays when players go, and the master moves it.
/// </param>
/// <param name="Data">What else its maker told about it, packed by <see cref="Values"/>.</param>
/// <param name="State">Its latest <see cref="ObjectState"/>.</param>
public sealed record ObjectRow(int Id, int Owner, string Template, byte[] Data, byte[] State);
