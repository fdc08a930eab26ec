using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// What this machine has seen of the others in a round. Everybody's own game tells how it ended for them, and a changed one may tell anything: so a
/// win counts only for who can have won, and who has lost for all to see is out, whatever their game says.
/// </summary>
internal sealed class Umpire(GameRound round)
{
    // Seconds for which one sees it: an honest game has told it by then, also over a slow line.
    private const float Patience = 2f;

    // One station in so many may have passed unseen.
    private const int Blinks = 4;

    // Metres a second at which somebody is put elsewhere and passes nothing, even if a slow line makes up for lost time.
    private const float Jump = 25f;

    // Seconds. Nobody is out because this machine stood still.
    private const float LongestFrame = 0.1f;

    private readonly Dictionary<int, Seen> _seen = [];
    private bool? _sawStart;
    private float _last = float.PositiveInfinity;

    /// <summary>Looks at all others who play; gives those who are out.</summary>
    public List<Avatar> Watch()
    {
        float seconds = Math.Clamp(round.Time - _last, 0f, LongestFrame);
        _last = round.Time;
        _sawStart ??= round.Time < 0f;
        var caught = new List<Avatar>();
        foreach (Avatar avatar in round.World.Live<Avatar>())
        {
            if (avatar.IsOwn || !round.Plays(avatar.Player))
            {
                continue;
            }

            var at = round.Transform.InversePoint(avatar.Transform.Position);
            if (!_seen.TryGetValue(avatar.Player, out var seen))
            {
                _seen[avatar.Player] = seen = new() { At = at };
            }

            if (Vector3.Distance(seen.At, at) < Jump * seconds)
            {
                seen.Passed.UnionWith(Enumerable.Range(0, round.Stations).Where(i => round.IsAt(i, at)));
            }

            seen.At = at;
            seen.Lost = round.Time > 0f && round.HasLost(avatar, at) ? seen.Lost + seconds : 0f;
            if (seen.Lost > Patience)
            {
                caught.Add(avatar);
            }
        }

        return caught;
    }

    /// <summary>Whether somebody looks as if they had lost, be it only since a moment.</summary>
    public bool Doubts(int player) => _seen.GetValueOrDefault(player) is { Lost: > 0f };

    /// <summary>Who has come late to watch believes what they hear.</summary>
    public bool Believes(Avatar? winner) => _sawStart != true
        || (winner is not null && _seen.TryGetValue(winner.Player, out var seen) && seen.Lost == 0f
            && seen.Passed.Count >= round.Stations - (round.Stations / Blinks) && round.CanHaveWon(winner, round.Transform.InversePoint(winner.Transform.Position)));

    private sealed class Seen
    {
        public HashSet<int> Passed { get; } = [];

        public Vector3 At { get; set; }

        public float Lost { get; set; }
    }
}
