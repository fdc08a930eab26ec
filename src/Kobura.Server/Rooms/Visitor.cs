using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

/// <summary>One connection to the rooms service, with the account that the server found behind it.</summary>
/// <param name="player">The account as it is when the connection begins.</param>
/// <param name="client">Sends to this connection.</param>
/// <param name="hangUp">Ends the connection.</param>
public sealed class Visitor(Player player, IRoomsClient client, Action hangUp, TimeProvider time)
{
    /// <summary>Bytes of notices that may wait to be sent, and the overhead that counts for each notice.</summary>
    private const int MostUnsent = 8_000_000, EachNotice = 4000;

    private Task _states = Task.CompletedTask;
    private long? _missedSince;
    private long _waiting;
    private volatile Room? _room;
    private volatile bool _isGone;
    private DateTime _chatBanEnds = player.ChatBanEnds;

    /// <summary>Number of the account, by which it is known.</summary>
    public long Account => player.Id;

    public string Name { get; private set; } = player.Name;

    /// <summary>The network that the connection comes from.</summary>
    public string Network { get; init; } = "";

    /// <summary>The device behind it, as its token says.</summary>
    public string Device { get; init; } = "";

    /// <summary>Whether every room is open to it, full ones aside, and it rules in rooms that others opened.</summary>
    public bool IsAdmin => player.IsAdmin;

    /// <summary>Moderators set harmless titles, and no host puts them out.</summary>
    public bool IsModerator => player.IsModerator;

    public bool IsVerified => player.Verified;

    public bool MayNotBuild { get; private set; } = player.BannedFromBuilding;

    /// <summary>Whether others read what it writes, such as the name of its room.</summary>
    public bool MayChat => _chatBanEnds <= time.GetUtcNow().UtcDateTime;

    /// <summary>Whether strangers don't read in which room it is.</summary>
    public bool HidesRoom { get; private set; } = player.HidesRoom;

    /// <summary>Whether the host of the room that it wants to enter has blocked it.</summary>
    public bool IsBlockedByHost { get; set; }

    /// <summary>Accounts that it has blocked. The lobby leaves out their rooms, as games don't know the host where the name is hidden.</summary>
    public IReadOnlySet<long> Blocked { get; set; } = new HashSet<long>();

    /// <summary>Accounts of its friends, known once it has opened a room again: what they have built there it puts back as its own.</summary>
    public IReadOnlySet<long> Friends { get; set; } = new HashSet<long>();

    /// <summary>Until then no room takes it.</summary>
    public DateTime BanEnds { get; set; } = player.BanEnds;

    /// <summary>
    /// Set when the connection has ended. Lobby and room notice it by themselves, since a last request may still be under
    /// way.
    /// </summary>
    public bool IsGone
    {
        get => _isGone;
        set => _isGone = value;
    }

    internal Lobby? Lobby { get; set; }

    /// <summary>The room it is in. Set by that room.</summary>
    internal Room? Room
    {
        get => _room;
        set
        {
            _room = value;
            CameIn = DateTime.UtcNow;
            KnowsRooms = false;
        }
    }

    /// <summary>Since when it hears what is said there.</summary>
    internal DateTime CameIn { get; private set; }

    /// <summary>Name under which the room's lines are kept, with its lobby: other lobbies can have a room of the same name.</summary>
    internal string Place => RoomName.In(Lobby?.Name, Room?.Name);

    /// <summary>Whether it has the lobby's room list, so that changes are enough.</summary>
    internal bool KnowsRooms { get; set; }

    /// <summary>Takes over what has changed in the account, for the next room.</summary>
    internal void Renew(Player now) =>
        (Name, MayNotBuild, HidesRoom, BanEnds, _chatBanEnds) = (now.Name, now.BannedFromBuilding, now.HidesRoom, now.BanEnds, now.ChatBanEnds);

    /// <summary>From now on it reads of none of that account's rooms.</summary>
    internal void Block(long account) => (Blocked, KnowsRooms) = (new HashSet<long>(Blocked) { account }, false);

    /// <summary>It reads of them again.</summary>
    internal void Hear(long account) => (Blocked, KnowsRooms) = (Blocked.Where(b => b != account).ToHashSet(), false);

    /// <summary>Ends the connection for good. It tells the client first, which would otherwise reconnect and close the next connection.</summary>
    internal async Task SendAway()
    {
        Room?.Leave(this);

        // The client hangs up when it has read the notice. Closing at once could lose it.
        _ = client.SentAway();
        await Task.Delay(TimeSpan.FromSeconds(1), time);
        hangUp();
    }

    /// <summary>Sends a notice. Closes a connection that has stopped reading, as its notices would fill the memory.</summary>
    /// <param name="notice">Sends it.</param>
    /// <param name="bytes">Of its content, where that can be much.</param>
    internal void Tell(Func<IRoomsClient, Task> notice, int bytes = 0)
    {
        var sending = notice(client);
        if (sending.IsCompleted)
        {
            return;
        }

        bytes += EachNotice;
        if (Interlocked.Add(ref _waiting, bytes) > MostUnsent)
        {
            hangUp();
        }

        sending.ContinueWith(_ => Interlocked.Add(ref _waiting, -bytes), TaskScheduler.Default);
    }

    /// <summary>Sends object states, or skips them while the last ones are still on their way.</summary>
    /// <param name="batch">What is new.</param>
    /// <param name="before">When the last ones were sent to all.</param>
    /// <param name="since">Asks for all that is new since a time.</param>
    internal void TellStates(byte[] batch, long before, Func<long, byte[]> since)
    {
        if (_states.IsCompleted)
        {
            _states = client.States(_missedSince is { } time ? since(time) : batch);
            _missedSince = null;
        }
        else
        {
            _missedSince ??= before;
        }
    }
}
