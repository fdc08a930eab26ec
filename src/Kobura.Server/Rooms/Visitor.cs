using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

/// <summary>A player's connection to the rooms.</summary>
/// <param name="player">The account at the start of the connection.</param>
public sealed class Visitor(Player player, IRoomsClient client, Action hangUp, TimeProvider time)
{
    private const int MostUnsentBytes = 8_000_000, NoticeOverheadBytes = 4000;

    private Task _sendingStates = Task.CompletedTask;
    private long? _missedSince;
    private long _unsentBytes;
    private volatile Room? _room;
    private volatile bool _isGone;
    private DateTime _chatBanEnds = player.ChatBanEnds;

    public long Account => player.Id;

    public string Name { get; private set; } = player.Name;

    /// <summary>Digest of the device's key; empty for none.</summary>
    public string Device { get; init; } = "";

    public bool IsAdmin => player.IsAdmin;

    public bool IsModerator => player.IsModerator;

    public bool IsVerified => player.Verified;

    public bool MayNotBuild { get; private set; } = player.BannedFromBuilding;

    public bool MayChat => _chatBanEnds <= time.GetUtcNow().UtcDateTime;

    public bool HidesRoom { get; private set; } = player.HidesRoom;

    /// <summary>Whether the host of the room that the player wants to enter has blocked the player.</summary>
    public bool IsBlockedByHost { get; set; }

    public IReadOnlySet<long> BlockedAccounts { get; set; } = new HashSet<long>();

    public DateTime BanEnds { get; set; } = player.BanEnds;

    /// <summary>Whether the connection has ended. A last request may still run then, so lobby and room check this regularly.</summary>
    public bool IsGone
    {
        get => _isGone;
        set => _isGone = value;
    }

    internal Lobby? Lobby { get; set; }

    /// <summary>Only rooms set it.</summary>
    internal Room? Room
    {
        get => _room;
        set
        {
            _room = value;
            HasRoomList = false;
        }
    }

    internal string ChatRoom => RoomName.KeyOf(Lobby?.Name, Room?.Name);

    internal bool HasRoomList { get; set; }

    internal void UpdateAccount(Player now) =>
        (Name, MayNotBuild, HidesRoom, BanEnds, _chatBanEnds) = (now.Name, now.BannedFromBuilding, now.HidesRoom, now.BanEnds, now.ChatBanEnds);

    internal void Block(long account) => (BlockedAccounts, HasRoomList) = (new HashSet<long>(BlockedAccounts) { account }, false);

    internal void Unblock(long account) => (BlockedAccounts, HasRoomList) = (BlockedAccounts.Where(b => b != account).ToHashSet(), false);

    /// <summary>The client gets a notice first, or it would reconnect.</summary>
    internal async Task Disconnect()
    {
        Room?.Leave(this);

        // The client hangs up when it has read the notice. Closing the connection at once could lose the notice.
        _ = client.SentAway();
        await Task.Delay(TimeSpan.FromSeconds(1), time);
        hangUp();
    }

    /// <param name="bytes">Bytes of the notice's content; 0 for a small one.</param>
    internal void Tell(Func<IRoomsClient, Task> notice, int bytes = 0)
    {
        var sending = notice(client);
        if (sending.IsCompleted)
        {
            return;
        }

        bytes += NoticeOverheadBytes;
        if (Interlocked.Add(ref _unsentBytes, bytes) > MostUnsentBytes)
        {
            hangUp();
        }

        sending.ContinueWith(_ => Interlocked.Add(ref _unsentBytes, -bytes), TaskScheduler.Default);
    }

    /// <param name="before">The batch holds what has changed since this time, in milliseconds on the room's clock.</param>
    /// <param name="since">Returns all states that have changed since a time. They make up for skipped batches.</param>
    internal void TellStates(byte[] batch, long before, Func<long, byte[]> since)
    {
        if (_sendingStates.IsCompleted)
        {
            _sendingStates = client.States(_missedSince is { } time ? since(time) : batch);
            _missedSince = null;
        }
        else
        {
            _missedSince ??= before;
        }
    }
}
