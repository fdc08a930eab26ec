/*
 * Brings a student to the place of their current appointment and keeps them there in its movement
 * until the appointment changes. Follow warps or walks if needed, takes the post if there is one,
 * then checks once a second. What it holds and the idle mark are cleared in the finally block.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class KeepingAppointments
{
    private const float ArrivalMetres = 2.5f;

    private const float CheckSeconds = 1f;

    [Listed]
    private static readonly Urge Keep = new(Nature.Student, static mind => Appointment.Of(mind.World, mind.Object.Name) is null ? 0f : 0.8f, Follow) { CanInterrupt = true };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Appointment.Of(mind.World, mind.Object.Name) is not { } now || mind.World.Find(now.Place) is not { } place)
        {
            yield break;
        }

        bool hasPost = mind.HasPostAt(place);
        // Being near is not enough: a student on the other side of a wall still has to go into the
        // room.
        if (!Acts.IsNear(mind.Transform.Position, place.Transform.Position, hasPost ? Acts.PostToPlaceMetres : ArrivalMetres)
            || !Place.AreInOneRoom(mind.World, mind.Transform.Position, place.Transform.Position))
        {
            yield return Wait.Run(Strolling.WarpOrWalkTo(mind, Acts.FreeSpot(mind.World, place.Transform.Position, ArrivalMetres)));
            // The target was a free spot around the place, not its centre, so 5 metres still count
            // as arrived. Beyond that the urge ends.
            if (!Acts.IsNear(mind.Transform.Position, place.Transform.Position, 2f * ArrivalMetres))
            {
                yield break;
            }
        }

        if (hasPost)
        {
            yield return Wait.Run(mind.TakePost());
        }

        var animator = mind.Object.Get<Animator>()!;
        SceneObject? thing = null;
        mind.IsIdle = true;
        try
        {
            while (Appointment.Of(mind.World, mind.Object.Name) == now)
            {
                // The thing is held only while the student has time, and comes back once the
                // animator is in the movement's state again.
                if (!mind.HasTime)
                {
                    thing?.Destroy();
                    thing = null;
                }
                else if (thing is null && animator.StateName() == now.Movement && Handling.TemplateFor(now.Movement) is { } needed)
                {
                    thing = Handling.Hold(mind.Object, needed);
                }

                // Starting the movement only from the moving state leaves other running animations
                // alone.
                if (mind.HasTime && animator.StateName() == PersonController.MovingState)
                {
                    animator.Play(now.Movement, blend: 0.6f);
                }

                yield return Wait.Seconds(CheckSeconds);
            }
        }
        finally
        {
            thing?.Destroy();
            mind.IsIdle = false;
            // A seated student keeps the sitting pose. Without a Sitter the comparison with true
            // fails too, so the animation is reset.
            if (mind.Object.Get<Sitter>()?.IsSeated != true)
            {
                animator.Play(PersonController.MovingState, blend: 0.5f);
            }
        }
    }
}
