using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>At the school's entrance students stop, greet in their own way and go on, unless they are in a hurry.</summary>
internal static class ComingIn
{
    /// <summary>Metres around the door within which students greet.</summary>
    private const float Reach = 1.7f;

    /// <summary>Seconds of stopping, and of the greeting.</summary>
    private const float Halt = 0.4f, GreetingTime = 2.4f;

    // Metres behind the door from which on somebody is on the way in.
    private const float Inside = 1f;

    // Strength of the urge: above that of a lesson, below that of an urgent need.
    private const float Wish = 3.2f;

    [Listed]
    private static readonly Urge Greet = new(Nature.Student, static mind => Comes(mind) ? Wish : 0f, Follow) { Insists = true, Rests = 150f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var door = mind.World.First<SchoolDoor>()!.Transform;
        mind.LookAt(mind.Transform.Position + door.Forward);

        // Nobody greets in full stride.
        yield return Wait.Seconds(Halt);
        mind.Object.Get<Animator>()?.Play(Temper.Of(mind.Object).Greeting, blend: 0.3f);
        yield return Wait.Seconds(GreetingTime);
        if (Lessons.Of(mind) is null)
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, door.Children[mind.World.Random.Next(door.Children.Count)].Position, 1.5f)));
        }
    }

    /// <summary>Somebody is coming through the entrance right now, with free hands.</summary>
    private static bool Comes(Mind mind) =>
        mind.World.First<SchoolDoor>()?.Transform is { } door && Acts.IsNear(door.Position, mind.Transform.Position, Reach)
        && mind.Object.Get<NavAgent>()?.Destination is { } goal && Vector3.Dot(goal - door.Position, door.Forward) > Inside
        && !mind.IsExpected() && Handling.IsFree(mind.Object);
}
