/*
 * Times three things without a window: preparing the movements, advancing 60 animators, and
 * turning a player's longest kept animation into a clip. The movements must be prepared before the
 * rest, and this happens inside the first measurement. Run advances the same animators twice, and
 * the second pass alone is timed.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>Measures the animation of people who stand, walk, run and wave, without drawing, and the making of movements.</summary>
internal sealed class Posing : ITopic
{
    private const int People = 60;
    private const int Frames = 2000;

    public IEnumerable<Row> Measure()
    {
        long began = Stopwatch.GetTimestamp();
        Movements.Prepare();
        yield return new Row($"Making {Movements.Names.Count} movements", Stopwatch.GetElapsedTime(began).TotalMilliseconds, "ms");

        using var world = new World();
        var people = new List<Animator>();
        for (int i = 0; i < People; i++)
        {
            var person = world.Create("person");
            HumanSkeleton.Build(person);
            var animator = PersonController.AddTo(person);
            // Paces go from 0 to 4 and every third person waves. As 5 and 3 share no factor, the
            // 60 people cover each of the 15 combinations four times.
            animator.SetFloat(PaceMeter.Forward, i % 5);
            if (i % 3 == 0)
            {
                animator.Play("wave-both", PersonController.ArmsLayer);
            }

            people.Add(animator);
        }

        // An untimed pass, so that compiling the code and first-time work don't count.
        Run(people);
        began = Stopwatch.GetTimestamp();
        Run(people);
        // Divided by the frames alone, so the goal of 1 ms holds for all 60 people together.
        yield return new Row($"Posing {People} people", Stopwatch.GetElapsedTime(began).TotalMilliseconds / Frames, "ms", Goal: 1);

        var pose = KeptPose.Of(Movements.Get("wave-both")!, 0.3f);
        var longest = new KeptAnimation { Frames = [.. Enumerable.Repeat(new KeyFrame { Pose = pose }, KeptAnimation.MostFrames)] };
        double shortest = double.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            began = Stopwatch.GetTimestamp();
            longest.ToClip();
            // The shortest of 20 tries is the one least disturbed by compilation, memory
            // collection and other processes.
            shortest = Math.Min(shortest, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }

        yield return new Row($"A player's animation of {KeptAnimation.MostFrames} frames begins", shortest, "ms", Goal: 50);
    }

    private static void Run(List<Animator> people)
    {
        for (int i = 0; i < Frames; i++)
        {
            foreach (var animator in people)
            {
                animator.Advance(1f / 60f);
            }
        }
    }
}
