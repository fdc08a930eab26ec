using System.Collections.Concurrent;
using Kobura.Server.Rooms;

namespace Kobura.Server.Social;

/// <summary>Knows who is online and in which room. Callers must tell this to friends only.</summary>
public sealed class Whereabouts(Connections connections, TimeProvider time)
{
    /// <summary>Games ask for new letters more often than this, which shows that the player is online.</summary>
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(100);

    private readonly ConcurrentDictionary<long, long> _lastSigns = [];

    public void MarkOnline(long player) => _lastSigns[player] = time.GetTimestamp();

    public bool IsOnline(long player) => _lastSigns.TryGetValue(player, out long at) && time.GetElapsedTime(at) < MostSilence;

    /// <summary>Empty if there is no room that the viewer may know.</summary>
    /// <param name="blocked">Players whom the viewer has blocked. Their rooms stay hidden.</param>
    public string RoomOf(long player, IReadOnlySet<long> blocked, string edition) =>
        connections.RoomOf(player, edition) is { } room && !blocked.Contains(room.Creator) ? room.Name : "";
}
