using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;

namespace Kobura.Bench.Topics;

/// <summary>
/// What people who walk through the school town add to its life, without drawing. Counts processor time of all threads, so that
/// work moved to another one isn't free and other programs don't count.
/// </summary>
internal sealed class Walking : ITopic
{
    private const float Frame = 1f / 30f;

    // Long enough that the compiler, which works beside the game at first, has come to rest.
    private const float WarmUp = 200f;

    // The town's own scenery is still being made beside it: the part with the least of that counts.
    private const float Part = 20f;
    private const int Parts = 15;

    public IEnumerable<Row> Measure()
    {
        double alone = Walk(0, near: false, "walker");
        yield return new Row("The town without them", alone, "ms");
        yield return new Row("100 people walk far from the player", Frame * 1000f / (Walk(100, near: false, "walker") - alone), "x real time", 100, MoreIsBetter: true);
        yield return new Row("60 people walk and push around the player", Walk(60, near: true, "walker") - alone, "ms", 1.5);
        yield return new Row("60 dressed students walk in view", Walk(60, near: true, "people/student") - alone, "ms", 3);
        yield return new Row("A way through the town is found", FindWays(), "ms");
    }

    /// <returns>Milliseconds for each frame.</returns>
    private static double Walk(int people, bool near, string template)
    {
        using var town = new Town();
        var navigation = town.World.Get<Navigation>();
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
        Step(WarmUp);
        return Enumerable.Range(0, Parts).Min(_ =>
        {
            var began = Process.GetCurrentProcess().TotalProcessorTime;
            int frames = Step(Part);
            return (Process.GetCurrentProcess().TotalProcessorTime - began).TotalMilliseconds / frames;
        });

        int Step(float seconds)
        {
            int count = (int)(seconds / Frame);
            for (int i = 0; i < count; i++)
            {
                foreach (var walker in walkers)
                {
                    if (walker.HasArrived || walker.Destination is null)
                    {
                        navigation.RandomPoint(town.Middle, radius, out var next);
                        walker.Destination = next;
                    }

                    walker.Object.Get<Animator>()?.SetFloat("Forward", walker.Velocity.Length() / 1.5f);
                }

                town.World.Step(Frame);
            }

            return count;
        }
    }

    private static double FindWays()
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
            total += i < Ways ? 0 : Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        return total / Ways;
    }

    private sealed class Town : IDisposable
    {
        public Town()
        {
            Game = new GameComposition(Path.Combine(Path.GetTempPath(), "kobura-bench"));
            World.Catalogue.AddTemplate("walker", static _ => { });
            World.EnterScene("Quessa_QZ");
            _ = World.First<Camera>() ?? World.Create("Viewer").Add<Camera>();
            World.Get<Navigation>().NearestPoint(new Vector3(0f, 0f, 20f), out var middle);
            Middle = middle;
        }

        public GameComposition Game { get; }

        public World World => Game.World;

        public Vector3 Middle { get; }

        public void Dispose() => Game.Dispose();
    }
}
