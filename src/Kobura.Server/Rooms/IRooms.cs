using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

/// <summary>The lobbies and their rooms. <see cref="Room"/> handles what happens inside a room.</summary>
public interface IRooms
{
    RoomRefusal EnterLobby(Visitor who, string version);

    RoomRefusal Create(Visitor who, RoomRequest request);

    RoomRefusal Join(Visitor who, string room, string password, bool hasTorch);

    /// <summary>Gives a player on a new connection the place that the room has kept.</summary>
    RoomRefusal Rejoin(Visitor who, string room, long seat, long heardCall);

    /// <summary>Lets a player return after a lost connection, with the same number.</summary>
    RoomRefusal Return(Visitor who, string room, int number);

    /// <summary>Opens a room again that the sender had opened before the server ended.</summary>
    RoomRefusal Reopen(Visitor who, RoomRequest request, IReadOnlyDictionary<long, int>? players, int last);

    /// <summary>Passes changes of an account on to its rooms.</summary>
    void Renew(Player player);

    /// <summary>The account that opened a room, and the room's title; null if there is no such room now.</summary>
    (long Creator, string Title)? Opened(string? lobby, string room);

    /// <summary>Sends gathered changes, and frees the places of players who stayed away too long. Call it every few milliseconds.</summary>
    void Tick();
}
