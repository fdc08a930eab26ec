/*
 * Connects a person's Life to what hits do to their body: laughing, staggering, falling, resting
 * and slow healing. OnWake adds guards that weaken or block hits, and subscribes to the events of
 * Life. When life runs out, ComeBack takes over: students fall and get up by themselves, while
 * players lie until GetUp is called or their time is over. Both paths end in Life.Renew, without
 * which the person would stay out. IShown passes the remaining points to other games.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>The effect of hits on players and students.</summary>
[PartOf(Home.Avatar)]
public sealed class Dizziness : AvatarPart, IShown
{
    private static readonly Engagement Kind = new("rests", Bars.Posture | Bars.Hands, Bars.Choices | Bars.Posture | Bars.Hands) { Yields = static () => false, Refusal = "" };

    private const float MostGetUpSeconds = 3f;

    private const float FallSeconds = 0.4f;

    /// <summary>
    /// The first point returns after 15 seconds without a hit, each further one 3 seconds later.
    /// From 7 of 10 points, full life takes 21 seconds.
    /// </summary>
    private const float HealDelaySeconds = 15f;
    private const float HealPointSeconds = 3f;

    private const int MostToyDamage = 6;

    private const double SafeSeconds = 15;

    private bool _isHelped;
    private double _safeUntil;

    public Life Life { get; private set; } = null!;

    public float RestSeconds { get; set; } = 5f;

    /// <summary>Gives the place where a player gets up without help; null for the place of the fall.</summary>
    public Func<Vector3>? ReturnPlace { get; set; }

    /// <summary>Time at which the player of this machine last helped this person up.</summary>
    internal double HelpedAt { get; set; } = double.NegativeInfinity;

    /// <summary>
    /// Sets a flag that ComeBack waits for; for someone who isn't out, it does nothing more than
    /// clear it.
    /// </summary>
    public void GetUp() => _isHelped = Life.IsOut;

    int IShown.Length => 1;

    /// <summary>
    /// One byte is sent, so Left must not exceed 255 to arrive unchanged.
    /// </summary>
    void IShown.Note(Span<byte> into) => into[0] = (byte)Life.Left;

    void IShown.Show(ReadOnlySpan<byte> told) => Life.Left = Math.Min(told[0], Life.Most);

    protected override void OnWake()
    {
        Life = Object.GetOrAdd<Life>();
        // Guards run in the order of adding. This one limits a player's tickling hit to 6, so that
        // a person with 10 points withstands the first.
        Life.Guards.Add(static hit => hit is { Tickles: true, Strength: > MostToyDamage } && hit.By?.Get<Avatar>() is not null ? hit with { Strength = MostToyDamage } : hit);
        // A default hit has strength 0, at which Life.Take stops. This blocks hits during a talk
        // or while posing for a photo.
        Life.Guards.Add(hit => DialogueManager.Instance.IsTalking(Object) || Object.Get<PhotoModel>() is { IsOn: true } ? default : hit);
        // Shields students who have just got up from other players, but not from this game's own
        // player.
        Life.Guards.Add(hit => Object.Get<Avatar>() is null && hit.By?.Get<Avatar>() is { IsOwn: false } && World.Time.Now < _safeUntil ? default : hit);
        // Met is raised before the guards run, so even a blocked tickling hit brings a laugh.
        Life.Met += hit =>
        {
            if (hit.Tickles)
            {
                Body.Laugh();
            }
        };
        Life.Taken += Feel;
        Life.RanOut += hit => StartRoutine(ComeBack(hit));
    }

    protected override void OnFrame(float seconds)
    {
        Life.SecondsSinceHit += seconds;
        // Setting the clock back to 12 seconds rather than 0 makes the next point due after 3
        // more.
        if (!Life.IsOut && Life.Left < Life.Most && Life.SecondsSinceHit > HealDelaySeconds)
        {
            (Life.SecondsSinceHit, Life.Left) = (HealDelaySeconds - HealPointSeconds, Life.Left + 1);
        }
    }

    private void Feel(Hit hit)
    {
        Stagger(hit.Push);
        AudioManagerArchive.Instance.playOuchRandom(Transform.Position);
        if (hit.By?.Get<ThirdPersonCharacter>() is null && hit.By?.Get<Monster>() is null)
        {
            Tell($"Life points lost: {hit.Strength}");
        }
    }

    private void Stagger(Vector3 push)
    {
        // The push needs a capsule that physics moves, and a person who is free to walk; otherwise
        // the hit costs life without a stagger.
        if (push != Vector3.Zero && Body.m_Capsule is { Enabled: true, IsKinematic: false } capsule && Engagements.Can(Bars.Walking))
        {
            capsule.ExtraVelocity += push;
            Body.setAnimationStateRAW("action/ThrowB", true);
        }
    }

    private void Lie(bool isDown)
    {
        Body.m_Die = isDown;
        DizzyStars.Show(Object, isDown);
    }

    private IEnumerable<Wait> Thud()
    {
        yield return Wait.Seconds(FallSeconds);
        AudioManagerArchive.Instance.PlayAt($"BodyFall{World.Random.Next(5) + 1}", Transform.Position);
    }

    private IEnumerable<Wait> ComeBack(Hit hit)
    {
        // Runs alongside, so the sound comes 0.4 seconds later without delaying the rest of this
        // routine.
        StartRoutine(Thud());
        if (IsOwn)
        {
            AudioManagerArchive.Instance.playPlayerHasLeft();
        }

        float rests = hit.RestSeconds > 0f ? hit.RestSeconds : RestSeconds;
        Tell($"You lost. You are back in {rests} seconds");

        if (IsOwn && ArenaPlayer.AreBothIn(hit.By, Object) && hit.By!.Get<Avatar>() is { Name.Length: > 0 } winner)
        {
            QuessaStatistics.Instance.postDuel(DoStats.PVP_DEATHS, winner.Name);
        }

        if (Object.Get<Mind>() is { } student)
        {
            // A sitting student gets up before falling.
            FallingOver.Fall(student);
            // The fall may begin late or not at all. The time limit keeps the student from waiting
            // forever, which would leave them out of life.
            double soon = World.Time.Now + MostGetUpSeconds;
            yield return Wait.Until(() => FallingOver.IsDown(Object) || World.Time.Now > soon);
            yield return Wait.Until(() => !FallingOver.IsDown(Object));
            _safeUntil = World.Time.Now + SafeSeconds;
            Life.Renew();
            yield break;
        }

        Engagements.Begin(Kind with { Begins = () => Lie(true), Ends = () => Lie(false) });
        // Clears the help from an earlier fall, which would otherwise end this rest at once.
        _isHelped = false;
        double end = World.Time.Now + rests;
        yield return Wait.Until(() => _isHelped || World.Time.Now >= end);
        // A player who was helped gets up where they fell; one whose time ran out is moved, if a
        // place is set.
        if (IsOwn && !_isHelped && ReturnPlace is { } place)
        {
            Transform.Position = place();
        }

        Engagements.End(Kind);
        // Comes after the move above, so in the arena its spot wins, even for a player who was
        // helped.
        if (IsOwn && Object.Get<ArenaPlayer>() is { IsIn: true } player && player.FindReturnPlace() is { } spot)
        {
            Transform.SetPositionAndRotation(spot.Transform.Position, spot.Transform.Rotation);
            World.First<FollowCamera>()?.GoBehind(Transform);
        }

        // Until here IsOut blocks further hits. From now on the respite keeps creeps from choosing
        // this player as prey.
        Life.Renew();
        Object.Get<Respite>()?.Begin();
        Body.Laugh();
    }
}
