/*
 * Lets a student take a role in a gathering and perform its body and arm movements at the role's
 * place. Follow holds the role from Join until the finally block calls Leave, and UseHands carries
 * out one arm movement at a time. The game goes on while the group meets, no quest or urgent need
 * calls and the student stays near their place.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class PlayingTogether
{
    private const float ArrivalMetres = 0.35f;

    private const float LeavingMetres = 1f;

    private const float LeastMovementSeconds = 4f;

    private const float MostAddedSeconds = 5f;

    private const int LinePercent = 12;

    [Listed]
    private static readonly Urge Play = new(Nature.Student, static mind => Gathering.Of(mind) is { IsMeeting: true } && !mind.IsNeededByQuest() ? 0.75f : 0f, Follow);

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        // Without a group or a role the student lingers for a turn, so that the urge does not end
        // at once.
        if (Gathering.Of(mind) is not { } group || group.Join(mind.Object) is not { } role)
        {
            yield return Wait.Run(mind.Linger(turns: 1));
            yield break;
        }

        var (animator, part) = (mind.Object.Get<Animator>()!, group.Play.Roles[role]);
        try
        {
            if (!Acts.IsNear(mind.Transform.Position, group.PlaceOf(role), ArrivalMetres))
            {
                yield return Wait.Run(mind.WalkTo(group.PlaceOf(role)));
            }

            mind.LookAt(group.LookPointOf(role));
            yield return Wait.Seconds(0.6f);
            // The 1 metre allowed here is wider than the 0.35 for arriving, so a small push does
            // not end the game. A walk that stopped further away never enters the loop.
            while (group.IsMeeting && !mind.IsNeededByQuest() && mind.Object.Get<Needs>()?.FirstUrgent is null && Acts.IsNear(mind.Transform.Position, group.PlaceOf(role), LeavingMetres))
            {
                // The pattern with var always matches and just names the random choice. A movement
                // that is already playing is not started again.
                if (part.Body.Count > 0 && part.Body[mind.World.Random.Next(part.Body.Count)] is var next && animator.StateName() != next)
                {
                    animator.Play(next, blend: 0.5f);
                }

                if (part.Arms.Count > 0)
                {
                    yield return Wait.Run(UseHands(mind, part.Arms[mind.World.Random.Next(part.Arms.Count)]));
                }

                if (mind.World.Random.Next(100) < LinePercent)
                {
                    mind.Chat();
                }

                // Gives pauses from 4 to just under 9 seconds, so the students of a group do not
                // move in step.
                yield return Wait.Seconds(LeastMovementSeconds + (mind.World.Random.NextSingle() * MostAddedSeconds));
            }
        }
        finally
        {
            group.Leave(mind.Object);
            // Only a movement of this role is reset; an animation that something else has started
            // meanwhile goes on.
            if (!mind.IsDestroyed && part.Body.Contains(animator.StateName()))
            {
                animator.Play(PersonController.MovingState, blend: 0.4f);
            }
        }
    }

    private static IEnumerable<Wait> UseHands(Mind mind, string movement)
    {
        // A movement that belongs to goods is done with the goods and satisfies their need. Any
        // other plays for 4 seconds on the arms layer, which leaves the body's movement running.
        if (Doors.All<GoodsKind>().FirstOrDefault(g => g.Movement == movement) is { } goods)
        {
            yield return Wait.Run(Handling.Use(mind.Object, goods));
            mind.Object.Get<Needs>()?.Satisfy(goods.SatisfiedNeed);
            yield break;
        }

        var animator = mind.Object.Get<Animator>()!;
        animator.Play(movement, PersonController.ArmsLayer, blend: 0.4f);
        try
        {
            yield return Wait.Seconds(LeastMovementSeconds);
        }
        finally
        {
            // Frees the arms even if the wait is broken off and the iterator disposed.
            animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
        }
    }
}
