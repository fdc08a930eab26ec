using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Rooms;

/// <summary>How the rooms service runs. The defaults suit the game.</summary>
public sealed class RoomsOptions
{
    /// <summary>Time between two batches of object states.</summary>
    public TimeSpan BatchEvery { get; set; } = TimeSpan.FromMilliseconds(50);

    /// <summary>Time between two changes of the room list in the lobby.</summary>
    public TimeSpan ListEvery { get; set; } = TimeSpan.FromMilliseconds(250);

    /// <summary>How long a player whose connection broke keeps the place in the room.</summary>
    public TimeSpan KeepPlace { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>
    /// How long players can come back to a room who have lost their place there, and how long it waits for who opened it. So long after the server's start rooms
    /// can be opened again that were there before: only those who were in them know what they were like.
    /// </summary>
    public TimeSpan KeepRoom { get; set; } = TimeSpan.FromMinutes(2);

    /// <summary>How long after its start the server keeps names of rooms for those who had opened them before it ended.</summary>
    public TimeSpan KeepNames { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>How long a player who was put out of a room can't come back to it.</summary>
    public TimeSpan PutOutFor { get; set; } = TimeSpan.FromMinutes(10);

    /// <summary>Connections that the service takes; as many of verified players, whatever the others hold. So it is with all that is for rooms below.</summary>
    public int MostVisitors { get; set; } = 5000;

    /// <summary>Those of them that can come from one network, as many as a large school has.</summary>
    public int VisitorsOfNetwork { get; set; } = 1000;

    /// <summary>Connections that one account can hold.</summary>
    public int ConnectionsOfPlayer { get; set; } = 4;

    /// <summary>Rooms that one version's lobby takes. Empty ones, which wait for accounts that aren't trusted, give way to new ones.</summary>
    public int RoomsOfLobby { get; set; } = 2000;

    /// <summary>Rooms of one lobby that somebody has opened and is in: one that they lost by a broken connection, and the next.</summary>
    public int RoomsOfPlayer { get; set; } = 2;

    /// <summary>Rooms that players in one network can have open. Beyond that each has one, as long as the lobby is half empty.</summary>
    public int RoomsOfNetwork { get; set; } = 250;

    /// <summary>Bytes that those may keep in all, of what is built there and told to latecomers. Each has its share, whatever the others hold.</summary>
    public long KeptOfNetwork { get; set; } = 250_000_000;

    /// <summary>Those of them that the lobby lists: others would look for company among empty rooms of one player.</summary>
    public int ListedOfNetwork { get; set; } = 50;

    /// <summary>Requests a second that a player may send for long; four times as many at once.</summary>
    public int RequestRate { get; set; } = 50;

    /// <summary>Bytes a second that a player may send to a room for long, states aside; four times as many at once.</summary>
    public int ByteRate { get; set; } = 128 * 1024;

    /// <summary>Messages with object states that a player may send in a second; four times as many at once.</summary>
    public int StateRate { get; set; } = 40;

    /// <summary>Bytes of object states that a player may send in a second, for each of the others gets them; four times as many at once.</summary>
    public int StateByteRate { get; set; } = 100 * 1024;

    /// <summary>Bytes a second that each player may send to a room whatever others send there, and as many of object states; four times as many at once.</summary>
    public int ShareRate { get; set; } = 8 * 1024;

    /// <summary>Looks that an account may show in a minute for long, and a sixth as many new avatars; a third of them at once.</summary>
    public int LooksInMinute { get; set; } = 60;

    /// <summary>What players may do at most, as the server's owner wants it.</summary>
    public ServerSettings Settings { get; set; } = OwnerSettings.All;
}
