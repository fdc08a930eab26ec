namespace Kobura.Protocol.Rooms;

/// <summary>The requests of a client to the rooms service. The server knows the player from the connection.</summary>
public interface IRoomsHub
{
    const string Path = "/rooms";

    /// <summary>Enters the lobby. Only players of the same version meet. The server then sends the list of rooms.</summary>
    /// <param name="version">The game's version. Its last word is the edition's code, such as "QZ".</param>
    Task<RoomRefusal> EnterLobby(string version);

    /// <summary>Opens a room and joins it. The server then sends <see cref="IRoomsClient.Joined"/>.</summary>
    Task<RoomRefusal> Create(RoomRequest request);

    Task<RoomRefusal> Join(string room, string password, bool hasTorch);

    /// <summary>Returns to the place that the server keeps for a while after a lost connection.</summary>
    /// <param name="seat">Number of the place, from the room's snapshot.</param>
    /// <param name="heardCall">Number of the last buffered call that the player received.</param>
    Task<RoomRefusal> Rejoin(string room, long seat, long heardCall);

    /// <summary>
    /// Joins a room again with the player's former number, so that the player's things still belong to them. This is for a place that the server
    /// no longer keeps, and for a room that was reopened after a restart of the server.
    /// </summary>
    Task<RoomRefusal> Return(string room, int number);

    /// <summary>
    /// Reopens the player's lost room for all players who were in it. The buildings follow by <see cref="Refill"/>.
    /// </summary>
    /// <param name="players">Account and number of each player in the room, including the player who reopens it.</param>
    /// <param name="last">The highest number that a player had. New players get higher numbers.</param>
    Task<RoomRefusal> Reopen(RoomRequest request, Dictionary<long, int> players, int last);

    Task<RoomRefusal> Refill(string document, byte[] entries, bool isLast);

    Task<RoomRefusal> Leave();

    Task<RoomRefusal> ChangeRoom(RoomChange change);

    Task<RoomRefusal> CreateObject(ObjectRow made);

    Task<RoomRefusal> DestroyObject(int id);

    /// <summary>Sends new states of the objects that the player moves, as a <see cref="StateBatch"/>. The server skips all others.</summary>
    Task SendStates(byte[] batch);

    /// <param name="target">The code of a <see cref="CallTarget"/>.</param>
    /// <param name="buffered">
    /// Whether latecomers get the call, until the sender leaves or repeats it.
    /// Only for <see cref="CallTarget.All"/> and <see cref="CallTarget.Others"/>.
    /// </param>
    Task<RoomRefusal> Call(int target, int objectId, string name, byte[] arguments, bool buffered);

    /// <param name="document">Name of a <see cref="DocumentKind"/>.</param>
    /// <param name="entries">Packed by <see cref="DocumentEntry"/>.</param>
    Task<RoomRefusal> Edit(string document, byte[] entries);

    /// <summary>Removes a player from the room, or keeps out one who has just left. Only for the host and administrators.</summary>
    Task<RoomRefusal> PutOutAccount(long account);

    /// <summary>Hides exactly these accounts from the player until the player leaves the room.</summary>
    Task<RoomRefusal> Hide(long[] accounts);
}
