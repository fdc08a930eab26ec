namespace Kobura.Protocol.Rooms;

/// <summary>What the rooms service tells a client. Notices arrive in the order in which things happened.</summary>
public interface IRoomsClient
{
    /// <summary>Rooms that are new or changed, and names of those that are gone.</summary>
    /// <param name="all">Set when these are all rooms, as the first time in the lobby.</param>
    Task RoomsListed(bool all, RoomRow[] rooms, string[] gone);

    Task Joined(RoomSnapshot room);

    /// <summary>The client was taken out of its room without having asked; it is in the lobby.</summary>
    Task Removed(RoomExit why);

    /// <summary>The account has too many newer connections, so this one ends. The client must not reconnect by itself.</summary>
    Task SentAway();

    /// <summary>A player has come in, or has another name now.</summary>
    Task PlayerJoined(PlayerRow player);

    Task PlayerLeft(int player, RoomExit why);

    /// <summary>A player's connection broke, and the place is kept for a while; or the player is back.</summary>
    Task PlayerAway(int player, bool isAway);

    Task RoomChanged(RoomChange change);

    Task MasterChanged(int player);

    Task ObjectCreated(ObjectRow made);

    Task ObjectDestroyed(int id);

    Task Called(CallRow call);

    /// <summary>Why a line, or the name of a room, was refused, as the player reads it.</summary>
    Task TextRefused(string why);

    /// <summary>Something was built or taken away.</summary>
    Task Edited(string document, byte[] entries);

    /// <summary>All that one piece of a <see cref="SharedDocument"/> holds now, for latecomers.</summary>
    Task PieceTold(string document, int piece, byte[] entries);

    /// <summary>The newest states of all objects that changed, as a <see cref="StateBatch"/>; also of own ones.</summary>
    Task States(byte[] batch);
}
