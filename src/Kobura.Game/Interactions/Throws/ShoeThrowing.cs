/*
 * Throws a shoe that can hit others, in two stages. The menu's Throw only makes the checks and
 * issues a ThrowShoe deed with the direction. That deed calls the other Throw on the doer's
 * avatar, which runs Fly to hold, release and arm the shoe.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Interactions;

[PartOf(Home.Avatar)]
public sealed class ShoeThrowing : AvatarPart
{
    [Listed]
    private static readonly Prank Shoe = new("shoe", Immune.Shoe, 1, 2.4f, "has hit you with a shoe", "was hit by a shoe");

    private const string ThrowParameter = "action/ThrowShoe";

    private const float ThrowMetresPerSecond = 11f;

    [MenuAction("UTIL_LVL3_THROW", "V4", Needs = Bars.View)]
    public void Throw()
    {
        if (Body.HeldThing is not null)
        {
            Tell("Your hands are full");
        }
        else if (!FastTime.Hinders(World) && StartPause(4f, "You can throw a shoe again"))
        {
            World.Do(new ThrowShoe(Transform.Forward));
        }
    }

    internal void Throw(Vector3 way)
    {
        // A zero direction has to be refused, because normalizing it would give NaN and spoil the
        // velocity.
        if (Object.Get<Skeleton>()?["RightHand"] is { } hand && way.LengthSquared() > 0f)
        {
            StartRoutine(Fly(hand, Vector3.Normalize(way)));
        }
    }

    private IEnumerable<Wait> Fly(Transform hand, Vector3 way)
    {
        var shoe = World.Spawn("loose/shoe");
        var loose = shoe.GetOrAdd<Loose>();
        loose.Take(hand, ThirdPersonCharacter.HandToThing, 0f, static () => { });
        Body.setAnimationBool(ThrowParameter, true);
        yield return Wait.Seconds(0.55f);
        Body.setAnimationBool(ThrowParameter, false);
        AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
        loose.Release(hand.Position + (way * 0.2f));
        // The direction has length 1, so a level throw starts with 11 ahead and 2 up, about 11.2
        // in all.
        shoe.Get<RigidBody>()!.Velocity = (way * ThrowMetresPerSecond) + (Vector3.UnitY * 2f);
        // Added only after the release, so that contacts while the shoe is in the hand neither hit
        // nor destroy it.
        shoe.Add<Missile>(m => (m.Prank, m.By) = (Shoe, Object));
        shoe.Destroy(20f);
    }
}
