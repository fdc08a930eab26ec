namespace Kobura.Protocol.Rooms;

public interface IRoomsClient
{
    /// <param name="all">Whether these are all rooms, such as after entering the lobby.</param>
    Task RoomsListed(bool all, RoomRow[] rooms, string[] gone);

    Task Joined(RoomSnapshot room);

    /// <summary>The server has removed the client from its room. The client is in the lobby.</summary>
    Task Removed(RoomExit why);

    /// <summary>The server closes this connection for good. The client must not reconnect by itself.</summary>
    Task SentAway();

    /// <summary>A player has joined, or something in the player's row has changed.</summary>
    Task PlayerJoined(PlayerRow player);

    Task PlayerLeft(int player, RoomExit why);

    /// <summary>A player's connection is lost, or restored. The server keeps the player's place for a while.</summary>
    Task PlayerAway(int player, bool isAway);

    Task RoomChanged(RoomChange change);

    Task MasterChanged(int player);

    Task ObjectCreated(ObjectRow made);

    Task ObjectDestroyed(int id);

    Task Called(CallRow call);

    /// <summary>The server has refused a chat message or a room's name. The reason is a text for the player.</summary>
    Task TextRefused(string why);

    Task Edited(string document, byte[] entries);

    /// <summary>The whole content of one piece of a <see cref="SharedDocument"/>.</summary>
    Task PieceTold(string document, int piece, byte[] entries);

    /// <summary>The newest states of all changed objects, as a <see cref="StateBatch"/>. The client's own objects are included.</summary>
    Task States(byte[] batch);
}
