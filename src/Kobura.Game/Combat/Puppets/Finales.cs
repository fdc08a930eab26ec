/*
 * Takes an avatar through a finishing move while the puppet plays its own part. Show hands out the
 * toy for anyone's avatar, but begins an Engagement only for the player's own. Its Begins places
 * the two and starts Play, which runs the movement and then ends the engagement; its Ends brings
 * back the walking state, the tool and the raised aim.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>Plays an avatar's movement while it ends a straw puppet.</summary>
[PartOf(Home.Avatar)]
public sealed class Finales : AvatarPart
{
    private static readonly Engagement Kind = new("ends a puppet", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Choices | Bars.Posture | Bars.Hands)
    {
        Yields = static () => false, Refusal = "",
    };

    internal void Show(FinishingMove move, Puppet puppet)
    {
        move.GiveToy(Object)?.Destroy(FinishingMove.SecondsOf(move.PlayerMovement));
        if (!IsOwn)
        {
            // The game of the avatar's own player controls the movement.
            return;
        }

        var belt = Object.Get<ToolBelt>()!;
        // Read before the engagement begins, so that Ends can give back what the player held at
        // this moment.
        var (tool, wasAiming) = (belt.InHand, Object.Get<Aiming>()!.IsRaised);
        Engagements.Begin(Kind with
        {
            With = puppet.Object,
            Begins = () =>
            {
                Place(puppet.Transform, move);
                StartRoutine(Play(move.PlayerMovement));
            },
            Ends = () =>
            {
                Body.m_Animator?.Play(PersonController.MovingState, blend: 0.3f);
                if (tool is not null)
                {
                    belt.Borrow(tool);
                }

                if (wasAiming)
                {
                    Object.Get<Aiming>()!.Aim();
                }
            },
        });
    }

    private IEnumerable<Wait> Play(string movement)
    {
        // The walking animation goes on for a moment after the avatar has stopped, and would interrupt the finishing movement.
        double soon = World.Time.Now + 0.6;
        // Without an animator the comparison with null is false, so the full 0.6 seconds pass.
        yield return Wait.Until(() => Body.m_Animator?.GetFloat(PaceMeter.Pace) < 0.25f || World.Time.Now > soon);
        Body.m_Animator?.Play(movement, PersonController.Body, 0.12f);
        yield return Wait.Seconds(FinishingMove.SecondsOf(movement));
        Engagements.End(Kind);
    }

    private void Place(Transform puppet, FinishingMove move)
    {
        var way = (Transform.Position - puppet.Position) with { Y = 0f };
        // The way leads from the puppet to the avatar's place. An avatar within 0.1 metres of the
        // puppet gives no usable direction, so the puppet's front is taken instead.
        way = move.IsBehind ? -puppet.Forward : way.LengthSquared() < 0.01f ? puppet.Forward : Vector3.Normalize(way);
        var place = puppet.Position + (way * move.ReachMetres);
        // The avatar moves only if nothing blocks the line from the puppet to the new place.
        // Otherwise it stays where it is and just turns.
        if (World.Get<PhysicsWorld>().CanSee(
            puppet.Position + new Vector3(0f, 0.7f, 0f), place + new Vector3(0f, 0.7f, 0f),
            Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC)))
        {
            Transform.Position = place;
        }

        Transform.Rotation = Angles.Look(-way);
        Object.Get<CharacterBody>()?.WalkVelocity = default;
        Object.Get<PaceMeter>()?.ResetAfterTeleport();
        if (!move.IsBehind)
        {
            puppet.Rotation = Angles.Look(way);
        }
    }
}
