using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Rooms;

public sealed class RoomsOptions
{
    /// <summary>Time between two batches of object states.</summary>
    public TimeSpan BatchEvery { get; set; } = TimeSpan.FromMilliseconds(50);

    /// <summary>Time between two changes of the room list in the lobby.</summary>
    public TimeSpan ListEvery { get; set; } = TimeSpan.FromMilliseconds(250);

    /// <summary>How long a player whose connection broke keeps the place in the room.</summary>
    public TimeSpan KeepPlace { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>How long disconnected players can return, and how long a room waits for its host.</summary>
    public TimeSpan KeepRoom { get; set; } = TimeSpan.FromMinutes(2);

    /// <summary>How long after its start the server keeps names of rooms for their former hosts.</summary>
    public TimeSpan KeepNames { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>How long a player who was put out of a room can't come back to it.</summary>
    public TimeSpan PutOutFor { get; set; } = TimeSpan.FromMinutes(10);

    public int MostVisitors { get; set; } = 5000;

    public int ConnectionsOfPlayer { get; set; } = 4;

    public int RoomsOfLobby { get; set; } = 2000;

    /// <summary>Open rooms that one host can have in a lobby. After a broken connection the old room may still exist.</summary>
    public int RoomsOfPlayer { get; set; } = 2;

    /// <summary>Requests a second that an account can send on average. Ten times as many can come at once. Each kilobyte costs one more.</summary>
    public int RequestRate { get; set; } = 300;

    public ServerSettings Settings { get; set; } = OwnerSettings.All;
}
