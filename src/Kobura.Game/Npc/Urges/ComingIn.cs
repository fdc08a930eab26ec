/*
 * Makes a student pause just inside the school door, play the greeting movement of their temper
 * and then move on. IsEntering decides who does so from the student's walking goal, and Follow
 * relies on it for the door to exist. Students with a lesson are let go after the gesture, while
 * the others walk to a spot near one of the door's children, picked at random, so the door needs
 * at least one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Students who enter the school stop at the entrance for a gesture of greeting.</summary>
internal static class ComingIn
{
    private const float DoorMetres = 1.7f;

    private const float HaltSeconds = 0.4f;

    private const float GreetingSeconds = 2.4f;

    private const float EntranceDepthMetres = 1f;

    // The greeting at the entrance comes before lessons, but after urgent needs.
    private const float UrgeStrength = 3.2f;

    [Listed]
    private static readonly Urge Greet = new(Nature.Student, static mind => IsEntering(mind) ? UrgeStrength : 0f, Follow) { CanInterrupt = true, LeastRepeatSeconds = 150f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var door = mind.World.First<SchoolDoor>()!.Transform;
        mind.LookAt(mind.Transform.Position + door.Forward);

        yield return Wait.Seconds(HaltSeconds);
        mind.Object.Get<Animator>()?.Play(Temper.Of(mind.Object).GreetingMovement, blend: 0.3f);
        yield return Wait.Seconds(GreetingSeconds);
        if (Lessons.CurrentPlace(mind) is null)
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, door.Children[mind.World.Random.Next(door.Children.Count)].Position, 1.5f)));
        }
    }

    /// <summary>
    /// The dot product tells how far the goal lies beyond the door along its forward direction: 3 m
    /// inside gives 3 and counts, while a goal outside gives a negative number.
    /// </summary>
    private static bool IsEntering(Mind mind) =>
        mind.World.First<SchoolDoor>()?.Transform is { } door && Acts.IsNear(door.Position, mind.Transform.Position, DoorMetres)
        && mind.Object.Get<NavAgent>()?.Destination is { } goal && Vector3.Dot(goal - door.Position, door.Forward) > EntranceDepthMetres
        && !mind.IsNeededByQuest() && Handling.IsRightHandFree(mind.Object);
}
