using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Students who enter the school stop at the entrance and greet.</summary>
internal static class ComingIn
{
    private const float Reach = 1.7f;

    private const float Halt = 0.4f;

    private const float GreetingTime = 2.4f;

    private const float Inside = 1f;

    // Above a lesson, below an urgent need.
    private const float UrgeStrength = 3.2f;

    [Listed]
    private static readonly Urge Greet = new(Nature.Student, static mind => Comes(mind) ? UrgeStrength : 0f, Follow) { Insists = true, Rests = 150f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var door = mind.World.First<SchoolDoor>()!.Transform;
        mind.LookAt(mind.Transform.Position + door.Forward);

        yield return Wait.Seconds(Halt);
        mind.Object.Get<Animator>()?.Play(Temper.Of(mind.Object).Greeting, blend: 0.3f);
        yield return Wait.Seconds(GreetingTime);
        if (Lessons.Of(mind) is null)
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, door.Children[mind.World.Random.Next(door.Children.Count)].Position, 1.5f)));
        }
    }

    private static bool Comes(Mind mind) =>
        mind.World.First<SchoolDoor>()?.Transform is { } door && Acts.IsNear(door.Position, mind.Transform.Position, Reach)
        && mind.Object.Get<NavAgent>()?.Destination is { } goal && Vector3.Dot(goal - door.Position, door.Forward) > Inside
        && !mind.IsExpected() && Handling.IsFree(mind.Object);
}
