/*
 * Spawns a shoe on a menu action, keeps it in the right hand while the throwing animation runs,
 * and then launches it forward. Throw makes the checks, and Fly is the routine that spreads the
 * steps over time.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>Throws an old shoe ahead, for fun.</summary>
[PartOf(Home.Avatar)]
public sealed class ShoeThrowing : AvatarPart
{
    private const string Throws = "action/ThrowShoe";
    private const float Speed = 11f;

    [MenuAction("UTIL_LVL3_THROW", "V4")]
    public void Throw()
    {
        // Rest is asked last, so it isn't called when time runs abnormally or the right hand is
        // missing.
        if (Body.HeldThing is not null)
        {
            Tell("Your hands are full");
        }
        else if (!AllStaticMemberVariable.timeScaleAbNormal() && Object.Get<Skeleton>()?["RightHand"] is { } hand && Rest(4f, "You can throw a shoe again"))
        {
            StartRoutine(Fly(hand));
        }
    }

    private IEnumerable<Wait> Fly(Transform hand)
    {
        var shoe = World.Spawn("loose/shoe");
        var loose = shoe.GetOrAdd<Loose>();
        loose.Take(hand, ThirdPersonCharacter.InHand, 0f, static () => { });
        Body.setAnimationBool(Throws, true);
        yield return Wait.Seconds(0.55f);
        Body.setAnimationBool(Throws, false);
        AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
        // Position and direction are read after the wait, so the shoe leaves the way the player
        // faces by then.
        loose.Release(hand.Position + (Transform.Forward * 0.2f));
        shoe.Get<RigidBody>()!.Velocity = (Transform.Forward * Speed) + (Vector3.UnitY * 2f);
        shoe.Destroy(20f);
    }
}
