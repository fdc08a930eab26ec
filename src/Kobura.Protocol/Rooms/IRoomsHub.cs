namespace Kobura.Protocol.Rooms;

/// <summary>What a client may ask of the rooms service. The server takes the asker from the connection alone.</summary>
public interface IRoomsHub
{
    /// <summary>Where the service is found below the server's address.</summary>
    const string Path = "/rooms";

    /// <summary>Only players of the same version meet. The room list follows.</summary>
    /// <param name="version">Its last word is the edition's code, such as "QZ".</param>
    Task<RoomRefusal> EnterLobby(string version);

    /// <summary>Opens a room and joins it; <see cref="IRoomsClient.Joined"/> follows.</summary>
    Task<RoomRefusal> Create(RoomRequest request);

    /// <param name="hasTorch">Whether the player can see at night.</param>
    Task<RoomRefusal> Join(string room, string password, bool hasTorch);

    /// <summary>Takes up the place that is kept for a while after a lost connection.</summary>
    /// <param name="seat">As the snapshot told it.</param>
    /// <param name="heardCall">Count of the last buffered call that the player got.</param>
    Task<RoomRefusal> Rejoin(string room, long seat, long heardCall);

    /// <summary>
    /// Joins again under the number that the player had, so that all that they have made is theirs: when the place was given up
    /// meanwhile, or when the room was opened again after the server had ended.
    /// </summary>
    Task<RoomRefusal> Return(string room, int number);

    /// <summary>
    /// Opens a lost room of the asker's again, for all players who were in it. What was built there follows by <see cref="Refill"/>.
    /// </summary>
    /// <param name="players">The players who were there, the asker too: account and number of each.</param>
    /// <param name="last">The highest number that was given: new players get higher ones.</param>
    Task<RoomRefusal> Reopen(RoomRequest request, Dictionary<long, int> players, int last);

    /// <summary>Puts back what stood in a room that the asker has opened again, with its makers.</summary>
    /// <param name="isLast">Whether that was all of it.</param>
    Task<RoomRefusal> Refill(string document, byte[] entries, bool isLast);

    /// <summary>Back to the lobby.</summary>
    Task<RoomRefusal> Leave();

    Task<RoomRefusal> ChangeRoom(RoomChange change);

    Task<RoomRefusal> CreateObject(ObjectRow made);

    Task<RoomRefusal> DestroyObject(int id);

    /// <summary>New states of the asker's objects, as a <see cref="StateBatch"/>. Others' objects in it are skipped.</summary>
    Task SendStates(byte[] batch);

    /// <param name="target">A <see cref="CallTarget"/>'s code.</param>
    /// <param name="buffered">Keep it for latecomers, until its sender leaves or makes the same call about the same object again; for all or others only.</param>
    Task<RoomRefusal> Call(int target, int objectId, string name, byte[] arguments, bool buffered);

    /// <summary>Changes what the room builds together. What the asker may not change stays as it is.</summary>
    /// <param name="document">A <see cref="DocumentKind"/>'s name.</param>
    /// <param name="entries">Packed by <see cref="DocumentEntry"/>.</param>
    Task<RoomRefusal> Edit(string document, byte[] entries);

    /// <summary>Puts a player out, also one who has just left. For the host and administrators.</summary>
    Task<RoomRefusal> PutOutAccount(long account);

    /// <summary>Hides these accounts from the asker, and no others, as long as the asker stays in the room.</summary>
    Task<RoomRefusal> Hide(long[] accounts);
}
