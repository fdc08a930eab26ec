/*
 * Runs the player's spells and throws, each held back by its own cooldown. Cool stands last in the
 * conditions, so an attempt refused for another reason starts no wait. Effects with several stages
 * go on in routines after the method has returned. The energy ball takes two calls, GatherEnergy
 * and then ThrowEnergy, which share _ball.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Player;

/// <summary>Spells and throws.</summary>
public sealed partial class ActionMenu
{
    /// <summary>
    /// Not cleared when the ball is gone, so check IsDestroyed as well as null before use.
    /// </summary>
    private EnergyBall? _ball;

    /// <summary>Gathers an energy ball, or lets the one that there is fade.</summary>
    private void GatherEnergy()
    {
        if (_ball is { IsDestroyed: false } ball)
        {
            ball.Object.Destroy();
        }
        else if (IsCooling(Cooldown.EnergyBall))
        {
            // The wait begins with a throw, not with gathering, so a ball left to fade costs
            // nothing.
            Tell("Cooldown Energy");
        }
        else if (UIOptions.Instance.targetPlayer is { } player)
        {
            Strike("gather-power");
            AudioManagerArchive.Instance.Play("MAGIC_SHORT");
            var at = player.Transform.Position + (Vector3.UnitY * 1.6f);
            _ball = ResourceContainer.Instance.Make("AIThrowItems", "ENERGY_BALL", at)?.Add<EnergyBall>(b => b.Maker = player);
        }
    }

    private void ThrowEnergy()
    {
        if (_ball is { IsDestroyed: false } ball && Cool(Cooldown.EnergyBall, 20f, "Energy Ball is ready"))
        {
            StartRoutine(Throw());
        }

        IEnumerable<Wait> Throw()
        {
            Strike("cast");
            // Gives the arm movement half a second before the ball leaves.
            yield return Wait.Seconds(0.5f);
            AudioManagerArchive.Instance.Play("Whoosh1");
            ball.Throw();
        }
    }

    /// <summary>A path of ice ahead of the player.</summary>
    private void CastIce()
    {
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
            // The position is read after the 1.2 seconds, so the ice starts ahead of where the
            // body is by then, not at the ring of the cast's beginning.
            var ice = ResourceContainer.Instance.Make("AISpellCasts", "SPELL_CASTS", body.Transform.Position + body.Transform.Forward);
            ice?.Transform.Rotation = body.Transform.Rotation;
            ice?.Add<Passing>(static p => p.Seconds = 8f);
        }
    }

    /// <summary>Leaves round the player that keep off what others throw.</summary>
    private void RaiseShield()
    {
        if (UIOptions.Instance.thirdPersonCharacter is not { } body || !Cool(Cooldown.Shield, 22f, "Shield is ready"))
        {
            return;
        }

        AllStaticMemberVariable.normalizeTime();
        AudioManagerArchive.Instance.Play("MAGIC_SHORT");
        var shield = ResourceContainer.Instance.Make("AISpellCasts", "SHIELD_NATURE");
        shield?.Transform.SetParent(body.Transform, keepWorld: false);
        shield?.Add<Passing>(static p => p.Seconds = 18f);
        // Immunity doesn't depend on the effect: it holds for 18 seconds even if no shield object
        // could be made.
        AllStaticMemberVariable.IMMUNE_MAGIC = true;
        StartRoutine(Fade());

        static IEnumerable<Wait> Fade()
        {
            // Keep this equal to the effect's 18 seconds and below the cooldown of 22. With a
            // shorter cooldown, the routine of an earlier shield would end the immunity of a later
            // one.
            yield return Wait.Seconds(18f);
            AllStaticMemberVariable.IMMUNE_MAGIC = false;
        }
    }

    /// <summary>A shoe flies, to everybody's joy.</summary>
    private void ThrowShoe()
    {
        // In abnormal time or without a character nothing happens, and the shoe's 4 seconds don't
        // start.
        if (!AllStaticMemberVariable.timeScaleAbNormal() && UIOptions.Instance.thirdPersonCharacter is { } body && Cool(Cooldown.Shoe, 4f, "Throwing Shoe is ready"))
        {
            body.throwShoe();
        }
    }

    private static SceneObject? Make(string effect, Vector3 at) => ResourceContainer.Instance.Make("AISplatterItem", effect, at);
}
