using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>
/// How much somebody can still take, players and students alike. Who has none left gets dizzy, falls over and soon stands up
/// laughing.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Life : AvatarPart, IShown
{
    public const int Full = 10;

    private static readonly Engagement Kind = new("rests", Bars.Posture | Bars.Hands, Bars.Choices | Bars.Posture | Bars.Hands) { Yields = static () => false, Refusal = "" };

    private const float RestTime = 5f;
    private const float FarewellTime = 2f;
    private const float GettingUp = 3f;

    // Seconds without a hit after which life comes back, point by point.
    private const float Healing = 15f;
    private const float HealEvery = 3f;

    private float _sinceHit;

    /// <summary>Shields and the like: each may weaken a hit.</summary>
    public List<Func<Hit, Hit>> Guards { get; } = [];

    /// <summary>Told of the hit that took the last point.</summary>
    public event Action<Hit>? RanOut;

    /// <summary>Of the avatars of others, as their own games say.</summary>
    public int Left { get; private set; } = Full;

    /// <summary>True while somebody without any life rests.</summary>
    public bool IsOut { get; private set; }

    /// <summary>
    /// Takes life and pushes; false if something keeps it off. Whom another person beats, or who plays with others, comes
    /// back after some seconds; otherwise the player's map ends.
    /// </summary>
    public bool Take(Hit hit)
    {
        // The game that moves somebody decides: others about their own avatars, and one about each student.
        if (IsOut || Object.Get<Animator>() is { IsLed: true })
        {
            return false;
        }

        foreach (var guard in Guards)
        {
            hit = guard(hit);
        }

        if (hit.Strength <= 0)
        {
            Tell("Protected!");
            return false;
        }

        _sinceHit = 0f;
        Stagger(hit.Push);

        bool isDuel = !IsOwn || hit.By?.Get<ThirdPersonCharacter>() is not null;
        if (!isDuel)
        {
            Tell($"Life points lost: {hit.Strength}");
        }

        AudioManagerArchive.Instance.playOuchRandom();
        Left = Math.Max(0, Left - hit.Strength);
        if (Left == 0)
        {
            IsOut = true;
            AudioManagerArchive.Instance.playPlayerHasLeft();
            RanOut?.Invoke(hit);
            StartRoutine(isDuel || World.Room is not null ? ComeBack() : Leave());
        }

        return true;
    }

    /// <summary>Gives all of it back, unless somebody rests already.</summary>
    public void Refill() => Left = IsOut ? Left : Full;

    int IShown.Length => 1;

    void IShown.Note(Span<byte> into) => into[0] = (byte)Left;

    void IShown.Show(ReadOnlySpan<byte> told) => Left = Math.Min((int)told[0], Full);

    protected override void OnFrame(float seconds)
    {
        _sinceHit += seconds;
        if (!IsOut && Left < Full && _sinceHit > Healing)
        {
            (_sinceHit, Left) = (Healing - HealEvery, Left + 1);
        }
    }

    /// <summary>Nobody is pushed off a seat or out of what holds them.</summary>
    private void Stagger(Vector3 push)
    {
        if (push != Vector3.Zero && Body.m_Capsule is { Enabled: true, IsSimple: false } capsule && Engagements.Can(Bars.Walking))
        {
            capsule.Momentum += push;
            Body.setAnimationStateRAW("action/ThrowB", true);
        }
    }

    private IEnumerable<Wait> ComeBack()
    {
        Tell($"You lost. You are back in {RestTime} seconds");
        if (IsOwn)
        {
            QuessaStatistics.Instance.postStat(DoStats.PVP_DEATHS);
        }

        if (Object.Get<Mind>() is { } student)
        {
            // They lie there until somebody helps. Who sits gets up first.
            FallingOver.Fall(student);
            double soon = World.Time.Now + GettingUp;
            yield return Wait.Until(() => FallingOver.IsDown(Object) || World.Time.Now > soon);
            yield return Wait.Until(() => !FallingOver.IsDown(Object));
            (IsOut, Left) = (false, Full);
            yield break;
        }

        Engagements.Begin(Kind with { Begins = () => Body.m_Die = true, Ends = () => Body.m_Die = false });
        yield return Wait.Seconds(RestTime);
        Engagements.End(Kind);
        if (IsOwn && Object.Get<ArenaPlayer>() is { IsIn: true } && AllStaticMemberVariable.FindRandomSpot() is { } spot)
        {
            Transform.Position = spot.Transform.Position;
        }

        (IsOut, Left) = (false, Full);
        Body.Laugh();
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
