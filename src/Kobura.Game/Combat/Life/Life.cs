using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>How much an avatar can still take in games with opponents before it needs a rest.</summary>
[PartOf(Home.Avatar)]
public sealed class Life : AvatarPart
{
    public const int Full = 10;

    private static readonly Engagement Kind = new("rests", Bars.Posture | Bars.Hands, Bars.Choices | Bars.Posture | Bars.Hands) { Yields = static () => false, Refusal = "" };

    private const float RestTime = 5f;
    private const float FarewellTime = 2f;

    public int Left { get; private set; } = Full;

    /// <summary>True while somebody without any life rests.</summary>
    public bool IsOut { get; private set; }

    public void Refill() => Left = Full;

    /// <summary>Takes life. Against other players the loser comes back after some seconds; otherwise the map ends.</summary>
    public void Lose(int points, bool againstPlayers)
    {
        if (IsOut)
        {
            return;
        }

        if (!againstPlayers)
        {
            Tell($"Life points lost: {points}");
        }

        AudioManagerArchive.Instance.playOuchRandom();
        Left = Math.Max(0, Left - points);
        if (Left == 0)
        {
            IsOut = true;
            AudioManagerArchive.Instance.playPlayerHasLeft();
            StartRoutine(againstPlayers ? ComeBack() : Leave());
        }
    }

    private IEnumerable<Wait> ComeBack()
    {
        Tell($"You lost. You are back in {RestTime} seconds");
        Body.m_Die = true;
        Engagements.Begin(Kind);
        if (IsOwn)
        {
            QuessaStatistics.Instance.postStat(DoStats.PVP_DEATHS);
        }

        yield return Wait.Seconds(RestTime);
        Body.m_Die = false;
        Engagements.End(Kind);
        if (AllStaticMemberVariable.FindRandomSpot() is { } spot)
        {
            Transform.Position = spot.Transform.Position;
        }

        IsOut = false;
        Refill();
    }

    private IEnumerable<Wait> Leave()
    {
        Tell("The game is over");
        yield return Wait.Seconds(FarewellTime);
        if (IsOwn)
        {
            MapExit.Instance.Leave();
        }
    }
}
