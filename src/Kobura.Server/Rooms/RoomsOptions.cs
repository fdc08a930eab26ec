using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Rooms;

public sealed class RoomsOptions
{
    /// <summary>Time between two batches of object states.</summary>
    public TimeSpan BatchInterval { get; set; } = TimeSpan.FromMilliseconds(50);

    public TimeSpan RoomListInterval { get; set; } = TimeSpan.FromMilliseconds(250);

    /// <summary>Time for which a player whose connection broke keeps the place in the room.</summary>
    public TimeSpan PlaceTimeout { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>Time for which a player can return after losing the place, and for which a room waits for its host.</summary>
    public TimeSpan ReturnTimeout { get; set; } = TimeSpan.FromMinutes(2);

    /// <summary>Time after the server's start for which names of rooms are reserved for their former hosts.</summary>
    public TimeSpan NameReservationTime { get; set; } = TimeSpan.FromSeconds(20);

    public TimeSpan ExclusionTime { get; set; } = TimeSpan.FromMinutes(10);

    public int MostVisitors { get; set; } = 5000;

    public int MostConnectionsPerPlayer { get; set; } = 4;

    public int MostRoomsPerLobby { get; set; } = 2000;

    /// <summary>After a broken connection the old room may still exist.</summary>
    public int MostRoomsPerHost { get; set; } = 2;

    /// <summary>Average for each account. Ten times as many requests can come at once, and each kilobyte counts as one more.</summary>
    public int RequestsPerSecond { get; set; } = 300;

    public ServerSettings Settings { get; set; } = OwnerSettings.All;
}
