/*
 * Finds what walking people add to a frame by measuring the same town with them and without them,
 * and times the search for a way by itself. Each measurement builds and disposes its own Town, so
 * the rows don't influence each other's world. AddedMilliseconds spawns the walkers, lets them
 * spread out and then takes the median of many differences.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;

namespace Kobura.Bench.Topics;

/// <summary>Measures the processor time for people who walk through the school town, without drawing, and for finding a way.</summary>
internal sealed class Walking : ITopic
{
    private const float FrameSeconds = 1f / 30f;

    private const float WarmUpSeconds = 200f;

    private const float MeasuredSeconds = 10f;

    private const int Turns = 21;

    /// <summary>
    /// A difference of two noisy times can be zero or negative. This floor keeps the division
    /// meaningful and limits the first row to about 3333 times real time.
    /// </summary>
    private const double LeastMeasurableMilliseconds = 0.01;

    public IEnumerable<Row> Measure()
    {
        // A frame lasts 33.3 ms, so 0.25 ms of added work gives about 133 times real time.
        yield return new Row("100 people walk far from the player", FrameSeconds * 1000f / Math.Max(AddedMilliseconds(100, near: false, "walker"), LeastMeasurableMilliseconds), "x real time", 100, MoreIsBetter: true);
        yield return new Row("60 people walk and push around the player", AddedMilliseconds(60, near: true, "walker"), "ms", 1.5);
        yield return new Row("60 dressed students walk in view", AddedMilliseconds(60, near: true, "people/student"), "ms", 3);
        yield return new Row("A way through the town is found", MillisecondsPerWay(), "ms");
    }

    private static double AddedMilliseconds(int people, bool near, string template)
    {
        using var town = new Town();
        var navigation = town.World.Get<Navigation>();
        // The body distance is far beyond the town's radius for near walkers and zero for distant
        // ones, so the two cases differ in more than where people walk.
        navigation.BodyDistance = near ? 1000f : 0f;
        float radius = near ? 12f : 40f;
        var walkers = new List<NavAgent>();
        for (int i = 0; i < people; i++)
        {
            navigation.RandomPoint(town.Middle, radius, out var place);
            var walker = town.World.Spawn(template, place);
            walker.GetOrAdd<CharacterBody>();
            walkers.Add(walker.GetOrAdd<NavAgent>());
        }

        town.Game.FinishModels();
        Step(WarmUpSeconds, walk: true);
        // Each turn measures with walkers and then without, and their difference is what the
        // walkers cost. Index 10 of the 21 sorted values is the median.
        return Enumerable.Range(0, Turns).Select(_ => Measured(walk: true) - Measured(walk: false)).Order().ElementAt(Turns / 2);

        double Measured(bool walk)
        {
            walkers.ForEach(w => w.Object.ActiveSelf = walk);
            // A second passes untimed, so that the work of switching people on or off isn't
            // measured.
            Step(1f, walk);
            var began = Process.GetCurrentProcess().TotalProcessorTime;
            int frames = Step(MeasuredSeconds, walk);
            return (Process.GetCurrentProcess().TotalProcessorTime - began).TotalMilliseconds / frames;
        }

        // Steps the world for the given time and returns the number of frames, which the caller
        // divides by.
        int Step(float seconds, bool walk)
        {
            int count = (int)(seconds / FrameSeconds);
            for (int i = 0; i < count; i++)
            {
                // Without walking the filter lets nobody through, but the world still takes its
                // step.
                foreach (var walker in walkers.Where(_ => walk))
                {
                    // A new goal is set on arrival, so that people keep walking throughout the
                    // measurement.
                    if (walker.HasArrived || walker.Destination is null)
                    {
                        navigation.RandomPoint(town.Middle, radius, out var next);
                        walker.Destination = next;
                    }

                    // A speed of 1.5 gives the value 1. Plain walkers may have no animator, and
                    // then nothing is set.
                    walker.Object.Get<Animator>()?.SetFloat("Forward", walker.Velocity.Length() / 1.5f);
                }

                town.World.Step(FrameSeconds);
            }

            return count;
        }
    }

    /// <summary>
    /// Averages the time to find a way between two random points within 60 of the middle.
    /// </summary>
    private static double MillisecondsPerWay()
    {
        const int Ways = 2000;
        using var town = new Town();
        var navigation = town.World.Get<Navigation>();
        var corners = new List<NavCorner>();
        double total = 0;
        for (int i = 0; i < Ways * 2; i++)
        {
            navigation.RandomPoint(town.Middle, 60f, out var from);
            navigation.RandomPoint(town.Middle, 60f, out var to);
            corners.Clear();
            long began = Stopwatch.GetTimestamp();
            navigation.FindPath(from, to, corners);
            // The first 2000 searches are a warm-up and add nothing, so the total is divided by
            // Ways and not by the number of passes.
            total += i < Ways ? 0 : Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        return total / Ways;
    }

    /// <summary>
    /// A game with the school scene loaded, which the using statement of each measurement disposes.
    /// </summary>
    private sealed class Town : IDisposable
    {
        public Town()
        {
            Game = new GameComposition(Path.Combine(Path.GetTempPath(), "kobura-bench"));
            // The template adds nothing itself, so a walker has just what the caller gives it: a
            // body and an agent.
            World.Catalogue.AddTemplate("walker", static _ => { });
            World.EnterScene("Quessa_QZ");
            // Makes a camera if the scene has none.
            _ = World.First<Camera>() ?? World.Create("Viewer").Add<Camera>();
            // Takes the point that navigation finds nearest to a fixed spot, so that random places
            // are chosen around somewhere people can walk.
            World.Get<Navigation>().NearestPoint(new Vector3(0f, 0f, 20f), out var middle);
            Middle = middle;
        }

        public GameComposition Game { get; }

        public World World => Game.World;

        public Vector3 Middle { get; }

        public void Dispose() => Game.Dispose();
    }
}
