using System.Collections.Concurrent;
using Kobura.Server.Rooms;

namespace Kobura.Server.Social;

/// <summary>Players who play now, and their rooms. Tell it to friends only, and only if the player allows it.</summary>
public sealed class Whereabouts(Connections connections, TimeProvider time)
{
    /// <summary>Time without a request after which a player counts as gone. Games look for new letters more often.</summary>
    private static readonly TimeSpan Silence = TimeSpan.FromSeconds(100);

    private readonly ConcurrentDictionary<long, long> _heard = [];

    /// <summary>The player's game has asked for something just now.</summary>
    public void Note(long player) => _heard[player] = time.GetTimestamp();

    public bool IsOnline(long player) => _heard.TryGetValue(player, out long at) && time.GetElapsedTime(at) < Silence;

    /// <summary>The room that the player is in, if it is one of that edition; editions never mix.</summary>
    /// <param name="blocked">Players whom the viewer has blocked: their rooms stay hidden.</param>
    public string RoomOf(long player, IReadOnlySet<long> blocked, string edition) =>
        connections.RoomOf(player, edition) is { } room && !blocked.Contains(room.Creator) ? room.Name : "";
}
