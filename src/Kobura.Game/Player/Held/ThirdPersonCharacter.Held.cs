/*
 * Lets the character carry one thing before the chest and put it down or throw it. Carrying is an
 * engagement: beginning it calls Lift, and ending it calls LetGo, which puts the thing down. The
 * field _loose links the two, and a claim on the thing lasts from Lift to LetGo. Throw computes
 * the start and speed of a throw without changing anything.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private static readonly Engagement Carrying = new("carries", Bars.Hands, Bars.Hands);

    private const string HoldingState = "ai/HoldsThing";

    private const float LiftSeconds = 0.25f;

    private const float ThrowMetresPerSecond = 6f;
    private const float ThrowRiseMetresPerSecond = 7.5f;

    private const float ThrowStartMetres = 0.4f;

    private const float MostShotMetres = 9f, RingClearanceMetres = 0.8f;

    private const float LeastAimCosine = 0.95f;

    private static readonly Vector3 ChestToThing = new(0f, -0.1f, 0.24f);
    internal static readonly Vector3 HandToThing = new(0.03f, -0.05f, 0.01f);

    private Loose? _loose;

    /// <summary>
    /// Null as soon as the thing is destroyed or released, even if _loose still refers to it.
    /// </summary>
    public SceneObject? HeldThing => _loose is { IsDestroyed: false, IsCarried: true } held ? held.Object : null;

    bool IFillsHands.FillsHands => HeldThing is not null;

    public bool pickUpItem(Transform tmpTransform)
    {
        var thing = tmpTransform.Object;
        // Refused if the hands are full, another object holds the claim or the skeleton has no
        // "Spine3" to carry it.
        return HeldThing is null && (Claims.HolderOf(thing) is not { } holder || holder == Object) && Object.Get<Skeleton>()?["Spine3"] is { } chest
            && Engagements.Of(Object).Begin(Carrying with { With = thing, Begins = () => Lift(thing, chest), Ends = () => LetGo(isThrown: false) });
    }

    /// <summary>Puts down the thing in the hands, or throws it in the direction of the view.</summary>
    public void dropItem(bool DO_FORCE)
    {
        if (HeldThing is not null)
        {
            // Must come before the end of the engagement, whose own LetGo never throws. That
            // second call then finds the hands empty.
            LetGo(DO_FORCE);
            Engagements.Of(Object).End(Carrying);
        }
    }

    /// <summary>Tells where and how fast a throw would begin.</summary>
    internal (Vector3 From, Vector3 Speed) Throw(SceneObject thing)
    {
        var look = isThisMainPlayer() && UIOptions.Instance.mainCamera1 is { } eyes ? eyes.Transform : Transform;
        // The view without its upward part, so looking up or down doesn't move the starting point
        // nearer or farther.
        var ahead = Vector3.Normalize(look.Forward - (Transform.Up * Vector3.Dot(look.Forward, Transform.Up)));
        float height = Vector3.Dot(thing.Transform.Position - Transform.Position, Transform.Up);
        var from = Transform.Position + (Transform.Up * height) + (ahead * ThrowStartMetres);
        // Only a thing with a sphere collider can aim at a ring. Otherwise a level look gives 6
        // m/s ahead and 7.5 m/s up, plus the character's own velocity.
        return (from, (thing.Get<SphereCollider>() is null ? null : SpeedIntoRing(from, ahead))
            ?? ((look.Forward * ThrowMetresPerSecond) + (Transform.Up * ThrowRiseMetresPerSecond) + (m_Capsule?.Velocity ?? Vector3.Zero)));
    }

    /// <summary>Null if no ring ahead is in reach.</summary>
    private Vector3? SpeedIntoRing(Vector3 from, Vector3 ahead)
    {
        foreach (var ring in World.FindAllTagged(BasketHoop.RingTag))
        {
            var way = ring.Transform.Position - from;
            var flat = way with { Y = 0f };
            float far = flat.Length();
            // The ring must be 0.6 to 9 m away, within about 18 degrees of the direction of the
            // throw, and must face the thrower.
            if (far is > 0.6f and < MostShotMetres && Vector3.Dot(flat, ahead) > far * LeastAimCosine && Vector3.Dot(flat, ring.Transform.Forward) < 0f)
            {
                float gravity = -World.Get<PhysicsWorld>().Gravity.Y;
                // The arc peaks 0.8 m above the ring, or above the start if the ring is lower, so
                // both roots stay valid. With gravity 10, a ring 1.2 m up and 4 m away gives a
                // rise of 2 m, 1.03 s of flight, 6.3 m/s up and 3.9 m/s ahead.
                float rise = MathF.Max(way.Y, 0f) + RingClearanceMetres;
                float takes = MathF.Sqrt(2f * rise / gravity) + MathF.Sqrt(2f * (rise - way.Y) / gravity);
                return (flat / takes) + (Vector3.UnitY * MathF.Sqrt(2f * rise * gravity));
            }
        }

        return null;
    }

    private void Lift(SceneObject thing, Transform chest)
    {
        Claims.TryTake(thing, Object);
        _loose = thing.GetOrAdd<Loose>();
        _loose.Take(chest, ChestToThing, LiftSeconds, static () => { });
        setAnimationBool(HoldingState, true);
        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
    }

    private void LetGo(bool isThrown)
    {
        setAnimationBool(HoldingState, false);
        if (HeldThing is not { } thing)
        {
            return;
        }

        // The field is reset at once. Otherwise the thing would still count as held after another player has taken it.
        var loose = _loose!;
        _loose = null;
        // This position and the throw are read while the thing still hangs at the chest, because
        // Release moves it.
        var hands = thing.Transform.Position;
        var (from, speed) = Throw(thing);
        loose.Release(isThrown ? from : hands + (Transform.Forward * 0.1f) - (Vector3.UnitY * 0.2f));
        if (isThrown)
        {
            TurnTo(Transform.Position + speed);
            m_Animator?.Play("throw", PersonController.ArmsLayer);
            AudioManagerArchive.Instance.PlayAt("throwSound", hands);
            // Set after Release, which has switched the rigid body on again.
            thing.Get<RigidBody>()!.Velocity = speed;
        }

        Claims.Leave(thing, Object);
    }
}
