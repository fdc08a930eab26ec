/*
 * Turns a click or menu choice into a punch or a toy swing and works out what it strikes. Punch
 * starts Strike directly, whereas Swing sends a SwingToy deed, whose Happen calls Land, and Land
 * starts Strike. After a short delay Strike hits two groups: each Life without Dizziness within
 * SweepMetres, in whatever direction, and the colliders in a sphere ahead of the avatar. Dizziness
 * is what tells people from things here. FindReached refills the shared list _reached, so it has
 * to run before that list is read.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>Playful blows with the fist or a toy. Loose things fly off, and people laugh.</summary>
[PartOf(Home.Avatar)]
public sealed class Sparring : AvatarPart, IInHands
{
    private const double PunchPauseSeconds = 0.5;
    private const double ComboPauseSeconds = 0.7;

    private const float SweepMetres = 1.9f;

    private const float NearPuppetMetres = 6f;

    private const float NearTargetMetres = 6f;

    private const double ExplanationPauseSeconds = 20d;

    // A click right after a talk still belongs to its last line.
    private const double SecondsAfterTalk = 1d;

    private static readonly (string, string)[] Gear = [("Strike", "Swing")], Fists = [("Strike", "Fend off the creep")];

    /// <summary>
    /// Serves both WouldHit and Strike. Strike must not yield between filling and reading it, or
    /// WouldHit could replace the contents in between.
    /// </summary>
    private readonly List<Collider> _reached = [];
    /// <summary>
    /// Negative infinity lets the first punch pass the pause check, whatever the clock shows.
    /// </summary>
    private double _lastPunch = double.NegativeInfinity;
    private double _nextExplanation;
    private Routine? _punchEnds;

    private int _nextPunchNumber = 1;

    /// <summary>Weapons from the bag swing like the first tool, the foam sword.</summary>
    private CarriedTool Tool => Object.Get<ToolBelt>()?.InHand ?? CarriedTool.All[0];

    /// <summary>
    /// False unless a swinging tool from the belt is in the hand. Reading this property runs a
    /// physics query and refills _reached.
    /// </summary>
    internal bool WouldHit
    {
        get
        {
            if (Object.Get<ToolBelt>()?.InHand?.Use != ToolUse.Swing)
            {
                return false;
            }

            FindReached();
            return ThingsNear().Any() || _reached.Exists(it => OtherPersonOf(it) is not null);
        }
    }

    /// <summary>
    /// The 5 lies between ToolBelt's 1 for tools on the back and its 6 for when a weapon is put
    /// away as well. The 2 for a creep also beats that 1.
    /// </summary>
    int IInHands.Rank => IsArmed ? 5 : IsChasedByCreep ? 2 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => IsArmed ? Gear : Fists;

    bool IInHands.GoesOn => IsArmed;

    private bool IsArmed => Object.Get<Presence>()?.IsArmed == true;

    /// <summary>
    /// Posture counts too: the sitting pose, crawling or a missing Body makes this false and so
    /// rules out a punch.
    /// </summary>
    private bool HasEmptyHands =>
        !IsArmed && Object.Get<ToolBelt>()?.InHand is null && Object.Get<Musician>()?.HasPlayTool != true && Body is { HeldThing: null, m_SitPose1: false, m_Crawling: false };

    private bool IsChasedByCreep => IsOwn && HasEmptyHands
        && World.Live<Creep>().Any(c => c is Creep { HasNoticed: true } && Vector3.Distance(c.Transform.Position, Transform.Position) < NearTargetMetres);

    /// <summary>
    /// Leaves the click to Hands while something else is active there. When this part is the active
    /// one it swings directly, and so skips the talk checks of IInHands.Use.
    /// </summary>
    [MenuAction("UTIL_LVL2_FIGHT", "V4")]
    public void Spar()
    {
        if (HasEmptyHands)
        {
            Punch();
        }
        else if (Object.Get<Hands>() is { } hands && hands.ActiveThing != this)
        {
            hands.Use();
        }
        else
        {
            SwingStanding();
        }
    }

    public void Swing()
    {
        // StartPause stands last, so a swing that the body or IsReady refuses doesn't use up the
        // tool's pause.
        if (Body is { m_Action: false, m_Crawling: false } body && IsReady && StartPause(Tool.PauseSeconds, refusal: ""))
        {
            body.m_Action = true;
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
            World.Do(new SwingToy());
        }
    }

    bool IInHands.LooksAhead => IsOwn && World.Live<Puppet>().Any(p => Vector3.Distance(p.Transform.Position, Transform.Position) < NearPuppetMetres);

    /// <summary>While the weapon is put away, a click at a person is meant for a talk.</summary>
    void IInHands.Use()
    {
        if (World.Time.Now - DialogueManager.Instance.LastEndTime < SecondsAfterTalk)
        {
            return;
        }

        if (HasEmptyHands)
        {
            Punch();
        }
        else if (Object.Get<Equipment>() is not { IsPutAway: true } || World.First<DialogueReader>()?.Target?.Get<Person>() is null)
        {
            SwingStanding();
        }
    }

    // Weapons from the bag stay in the hand.
    void IInHands.PutDown()
    {
    }

    private void SwingStanding()
    {
        if (!Body.isSitting())
        {
            Swing();
        }
    }

    /// <summary>All players' games call this.</summary>
    internal void Land()
    {
        Object.Get<Presence>()?.Draw();
        StartRoutine(Strike(0.36f, Tool.Sound, tickles: true));
    }

    private void Punch()
    {
        // The number is that of the coming punch: the third and fourth in a row must wait 0.7 s
        // after the one before, the others 0.5 s.
        if (IsReady && World.Time.Now - _lastPunch >= (_nextPunchNumber is 3 or 4 ? ComboPauseSeconds : PunchPauseSeconds))
        {
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
            AudioManagerArchive.Instance.playAttackAhRandom(Transform.Position);
            _lastPunch = World.Time.Now;
            _nextPunchNumber++;
            StartRoutine(Strike(0.12f, "Punch1_1", tickles: false));
        }

        // Runs for refused clicks too. Each click restarts the 0.4 s timer, so quick clicking
        // keeps the combo count, while a gap of 0.4 s sets it back to 1.
        Body.setAnimationBool("action/Punch", true);
        _punchEnds?.Stop();
        _punchEnds = StartRoutine(End());

        IEnumerable<Wait> End()
        {
            yield return Wait.Seconds(0.4f);
            Body.setAnimationBool("action/Punch", false);
            _nextPunchNumber = 1;
        }
    }

    /// <summary>
    /// An avatar without a Pause component is ready, because null != false is true.
    /// </summary>
    private bool IsReady => Object.Get<Pause>()?.IsOver != false;

    /// <summary>
    /// An armed avatar must have a Fighter, as the lookup isn't checked for null.
    /// </summary>
    private Hit Blow() => IsArmed ? Object.Get<Fighter>()!.Strike().By(Object) : new(World.Random.Next(3, 7), Object) { Tickles = true };

    /// <summary>In other players' games, the avatar hits only things that the room shares.</summary>
    private IEnumerable<Life> ThingsNear() => World.All<Life>().Where(l =>
        l.Object.Get<Dizziness>() is null && (IsOwn || l.Object.Get<NetView>() is not null) && Vector3.Distance(l.Transform.Position, Transform.Position) < SweepMetres);

    private Vector3 FindReached()
    {
        // With a radius of 0.75 around a centre 0.75 ahead, the sphere reaches from the avatar's
        // own axis to 1.5 m in front.
        var at = Transform.Position + (Transform.Up * 0.75f) + (Transform.Forward * 0.75f);
        _reached.Clear();
        World.Get<PhysicsWorld>().OverlapSphere(at, 0.75f, _reached);
        return at;
    }

    private Life? OtherPersonOf(Collider met) => Life.Of(met) is { } life && life.Object != Object && life.Object.Get<Dizziness>() is not null ? life : null;

    private IEnumerable<Wait> Strike(float after, string sound, bool tickles)
    {
        yield return Wait.Seconds(after);
        var way = Transform.Forward;
        var at = FindReached();
        bool hits = false;
        // The array fixes the targets before the first blow, so a blow that removes a Life can't
        // disturb the lazy query.
        foreach (var life in ThingsNear().ToArray())
        {
            life.Take(Blow());
            hits = true;
        }

        foreach (var it in _reached)
        {
            if (it.Body is { IsKinematic: false } thing)
            {
                if (!IsOwn)
                {
                    // Only the striking player's own game pushes things.
                    continue;
                }

                // Up to mass 1 the impulse grows with the mass, so such things fly off equally
                // fast, at 5 m/s forward. Above that it stays the same: mass 2 gets only 2.5 m/s.
                thing.AddImpulse(((way * 5f) + (Transform.Up * 2.5f)) * MathF.Min(thing.Mass, 1f));
                hits = true;
            }
            else if (tickles && OtherPersonOf(it) is { } other)
            {
                if (other.Take(Blow() with { Part = it }) && other.IsOut)
                {
                    // Knocking someone out starts the striker's own Pause, and IsReady then
                    // refuses further blows until it is over.
                    Object.Get<Pause>()?.Begin();
                }

                hits = true;
            }
        }

        if (hits)
        {
            AudioManagerArchive.Instance.PlayAt(sound, at);
        }
        else if (IsOwn && World.Time.Now > _nextExplanation && World.Live<ThirdPersonCharacter>().Any(IsMeant))
        {
            _nextExplanation = World.Time.Now + ExplanationPauseSeconds;
            // With a tool, a person in the sphere would have counted as a hit. The first text
            // therefore appears for fists that met somebody, the second when nobody was in reach.
            World.Interface.Notice(_reached.Exists(it => OtherPersonOf(it) is not null)
                ? "Fists harm nobody. A tool makes others laugh, and in the paint arena it counts"
                : "Toys reach one step and only make others laugh");
        }
    }

    private bool IsMeant(Component whom)
    {
        var way = whom.Transform.Position - Transform.Position;
        // Comparing with 0.7 of the distance accepts about 45 degrees to either side. Someone 4 m
        // away and 3 m ahead passes, since 3 > 2.8; at 2.5 m ahead they don't.
        return whom.Object != Object && way.Length() < NearTargetMetres && Vector3.Dot(way, Transform.Forward) > way.Length() * 0.7f;
    }
}
