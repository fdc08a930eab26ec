/*
 * Carries out spells, the shoe throw and blows. Each first checks its conditions and its cooldown,
 * then plays its sounds and moves and makes its objects. What has to happen later runs in a
 * routine that yields waits. Making an object may give null, in which case the rest of the action
 * still goes on.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Player;

/// <summary>Spells, throws and sparring moves.</summary>
public sealed partial class SubmitManager
{
    private static readonly string[] Blows = ["punch", "punch-2", "kick", "kick-high"];

    private int _blow;

    /// <summary>A path of ice ahead of the player.</summary>
    private void CastIce()
    {
        // The cooldown is asked last, so it isn't reached without a body.
        if (UIOptions.Instance.thirdPersonCharacter is not { } body || !Cool(Cooldown.IceCorridor, 15f, "Ice Corridor is ready"))
        {
            return;
        }

        StartRoutine(Cast());

        IEnumerable<Wait> Cast()
        {
            Make("getRingSplatter", body.Transform.Position);
            AudioManagerArchive.Instance.Play("MAGIC_SHORT");
            body.spellCast();
            yield return Wait.Seconds(1.2f);
            body.spellCastStop();
            AudioManagerArchive.Instance.PlayAt("CAST_ICE", body.Transform.Position);
            // The position is read after the wait, so the ice starts ahead of where the player
            // stands by then, not where the cast began.
            var ice = ResourceContainer.Instance.Make("AISpellCasts", "SPELL_CASTS", body.Transform.Position + body.Transform.Forward);
            ice?.Transform.Rotation = body.Transform.Rotation;
            ice?.Add<Passing>(static p => p.Seconds = 8f);
        }
    }

    /// <summary>Leaves round the player that keep off what others throw.</summary>
    private void RaiseShield()
    {
        // The pause of 22 s must stay longer than the 18 s of protection. Otherwise the Fade of
        // one shield would end the immunity of the next.
        if (UIOptions.Instance.thirdPersonCharacter is not { } body || !Cool(Cooldown.Shield, 22f, "Shield is ready"))
        {
            return;
        }

        AllStaticMemberVariable.normalizeTime();
        AudioManagerArchive.Instance.Play("MAGIC_SHORT");
        var shield = ResourceContainer.Instance.Make("AISpellCasts", "SHIELD_NATURE");
        shield?.Transform.SetParent(body.Transform, keepWorld: false);
        shield?.Add<Passing>(static p => p.Seconds = 18f);
        AllStaticMemberVariable.IMMUNE_MAGIC = true;
        StartRoutine(Fade());

        static IEnumerable<Wait> Fade()
        {
            // Keep equal to the seconds given to the shield's Passing, so that immunity and leaves
            // last equally long.
            yield return Wait.Seconds(18f);
            AllStaticMemberVariable.IMMUNE_MAGIC = false;
        }
    }

    /// <summary>A shoe flies, to everybody's joy.</summary>
    private void ThrowShoe()
    {
        if (AllStaticMemberVariable.timeScaleAbNormal() || UIOptions.Instance.thirdPersonCharacter is not { } body
            || !Cool(Cooldown.Shoe, 4f, "Throwing Shoe is ready"))
        {
            return;
        }

        StartRoutine(Throw());

        IEnumerable<Wait> Throw()
        {
            Strike("throw");
            yield return Wait.Seconds(0.35f);
            AudioManagerArchive.Instance.Play("throwSound");
            // Worked out after the wait, so the shoe leaves from the body's present place and
            // direction.
            var from = body.Transform.Point(new Vector3(0.2f, 1.1f, 0.35f));
            var shoe = ResourceContainer.Instance.Make("AIThrowItems", "SHOE_1", from);
            shoe?.Add<SphereCollider>(static c => c.Radius = 0.08f);
            // 8 forward and 3 up make a speed of about 8.5, some 21 degrees above level for an
            // upright body.
            shoe?.Add<RigidBody>(b => (b.Mass, b.Velocity, b.Spin) = (0.4f, (body.Transform.Forward * 8f) + (Vector3.UnitY * 3f), new Vector3(9f, 2f, 0f)));
            yield return Wait.Seconds(5f);
            shoe?.Destroy();
        }
    }

    /// <summary>A blow with what the right hand holds, or the next move of a sparring lesson.</summary>
    private void Attack()
    {
        // Asking IsCooling first keeps a press that comes too early from reaching Cool.
        if (!IsCooling(Cooldown.Hit) && Cool(Cooldown.Hit, 0.7f))
        {
            bool hasTool = Worn?.At("RightHand") is not null;
            AudioManagerArchive.Instance.Play(hasTool ? "Whoosh2" : "Whoosh1");
            // Bare blows take turns: counts 0 to 4 give punch, punch-2, kick, kick-high, punch. A
            // swing doesn't advance the count.
            Strike(hasTool ? "swing" : Blows[_blow++ % Blows.Length]);
        }
    }

    private static SceneObject? Make(string effect, Vector3 at) => ResourceContainer.Instance.Make("AISplatterItem", effect, at);
}
