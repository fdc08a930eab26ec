using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

/// <summary>The players met in rooms lately. They can still be blocked and reported after they have left or changed their name.</summary>
[PartOf(Home.Game)]
public sealed class MetPlayers : Manager<MetPlayers>
{
    private const int MostPlayers = 100;

    private const float CheckSeconds = 1f;

    private readonly Draft<Met[]> _all = new(static () => ServerFiles.Shared("met-players/players"));
    private float _secondsUntilCheck;

    public IEnumerable<ListedPlayer> Strangers => All
        .Where(static m => m.By == OwnAccount && !Acquaintances.Instance.IsBlocked(m.Id) && Acquaintances.Instance.Friends.All(f => f.Id != m.Id))
        .Select(static m => new ListedPlayer { Id = m.Id, Name = m.Name });

    private static long OwnAccount => AllStaticMemberVariable.basicUser?.accountNumber ?? 0;

    private Met[] All => _all.Value ?? [];

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= World.Time.RealDelta;
        if (_secondsUntilCheck > 0f || World.Room is not { } room)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;

        Met[] here = [.. room.Players.Where(p => p != room.Me).Select(static p => new Met(OwnAccount, p.Account, p.RealName))];
        var before = All;
        if (here.Except(before.Take(here.Length)).Any())
        {
            _all.Value = [.. here.UnionBy(before, static m => (m.By, m.Id)).Take(MostPlayers)];
        }
    }

    /// <param name="By">Account of the player at this machine when they met.</param>
    private sealed record Met(long By, long Id, string Name);
}
