/*
 * Lets the character punch, strike with a toy and throw a shoe. Each action starts its animation
 * or sound at once and does its work later through After, so a blow lands where the character
 * stands and looks at that moment. Punches and toys share Strike, which ends in Reach.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

// Playful blows and throws.
public sealed partial class ThirdPersonCharacter
{
    // Seconds between full punches, and longer ones after the third.
    private const double PunchPause = 0.5;
    private const double ComboPause = 0.7;
    private const float ShoeSpeed = 11f;

    /// <summary>
    /// Lets the very first punch count as a full one.
    /// </summary>
    private double _lastPunch = double.NegativeInfinity;
    private Routine? _punchEnds;

    /// <summary>How many full punches followed each other; 1 at rest.</summary>
    public int fightPunchState { get; private set; } = 1;

    /// <summary>One punch. Pressed too soon, it only shows.</summary>
    public void punch()
    {
        // The state starts at 1, so it is 3 after the second full punch in a row and 4 after the
        // third; the next one then needs 0.7 s instead of 0.5 s.
        if (World.Time.Now - _lastPunch >= (fightPunchState is 3 or 4 ? ComboPause : PunchPause))
        {
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
            AudioManagerArchive.Instance.playAttackAhRandom();
            _lastPunch = World.Time.Now;
            fightPunchState++;
            Strike(0.12f, "Punch1_1", tickles: false);
        }

        setAnimationBool("action/Punch", true);
        // Each press restarts the 0.4 s, even one that only shows. Pressing faster than that keeps
        // the row going; a longer gap sets the state back to 1.
        _punchEnds?.Stop();
        _punchEnds = After(0.4f, () =>
        {
            setAnimationBool("action/Punch", false);
            fightPunchState = 1;
        });
    }

    /// <summary>A blow reaches what is ahead after some seconds: loose things fly off, and whom a toy touches finds it funny.</summary>
    internal void Strike(float after, string sound, bool tickles) => After(after, () => Reach(sound, tickles));

    internal void Laugh() => setSpecialAnimationStateWithAutoReset("ai/Laugh1", true, 0.3f);

    private void Reach(string sound, bool tickles)
    {
        var way = Transform.Forward;
        // The sphere touches the character's own axis and reaches 1.5 m ahead, so the character
        // can be among the results and is left out below.
        var at = Transform.Position + (Transform.Up * 0.75f) + (way * 0.75f);
        var reached = new List<Collider>();
        World.Get<PhysicsWorld>().OverlapSphere(at, 0.75f, reached);
        bool hits = false;
        foreach (var it in reached)
        {
            if (it.Body is { IsKinematic: false } thing)
            {
                // Up to a mass of 1 the impulse grows with it, so light things all gain 5 m/s
                // ahead and 2.5 m/s up. A mass of 5 gains a fifth of that.
                thing.AddImpulse(((way * 5f) + (Transform.Up * 2.5f)) * MathF.Min(thing.Mass, 1f));
                hits = true;
            }
            else if (tickles && it.Object != Object && it.Object.Get<ThirdPersonCharacter>() is { } other)
            {
                other.Laugh();
                hits = true;
            }
        }

        if (hits)
        {
            AudioManagerArchive.Instance.PlayAt(sound, at);
        }
    }

    /// <summary>Throws an old shoe ahead, for fun.</summary>
    public void throwShoe()
    {
        // The animation value also serves as a lock: no second shoe until the first has left the
        // hand.
        if (getAnimatorValue("action/ThrowShoe") || HeldThing is not null || Object.Get<Skeleton>()?["RightHand"] is not { } hand)
        {
            return;
        }

        var shoe = World.Spawn("loose/shoe");
        var loose = shoe.GetOrAdd<Loose>();
        // Zero seconds puts the shoe in the hand with the next frame instead of letting it glide
        // there.
        loose.Take(hand, InHand, 0f, static () => { });
        setAnimationBool("action/ThrowShoe", true);
        After(0.55f, () =>
        {
            setAnimationBool("action/ThrowShoe", false);
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
            // Release comes first, as it enables the rigid body that receives the velocity.
            loose.Release(hand.Position + (Transform.Forward * 0.2f));
            shoe.Get<RigidBody>()!.Velocity = (Transform.Forward * ShoeSpeed) + (Vector3.UnitY * 2f);
            shoe.Destroy(20f);
        });
    }
}
