using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

public interface IRooms
{
    RoomRefusal EnterLobby(Visitor who, string version);

    RoomRefusal Create(Visitor who, RoomRequest request);

    RoomRefusal Join(Visitor who, string room, string password, bool hasTorch);

    /// <summary>Gives a player on a new connection the place that the room has kept.</summary>
    RoomRefusal Rejoin(Visitor who, string room, long seat, long heardCall);

    /// <summary>Lets a player come back with the same number after the place was given up.</summary>
    RoomRefusal Return(Visitor who, string room, int number);

    /// <summary>Opens a room again that the sender had opened before the server ended.</summary>
    RoomRefusal Reopen(Visitor who, RoomRequest request, IReadOnlyDictionary<long, int>? players, int last);

    void UpdateAccount(Player player);

    (long Creator, string Title)? Opened(string? lobby, string room);

    /// <summary>Call it every few milliseconds.</summary>
    void Tick();
}
