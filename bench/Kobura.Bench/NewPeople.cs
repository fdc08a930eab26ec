using System.Diagnostics;
using System.Globalization;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization.People;
using Kobura.Game.Interface;

namespace Kobura.Bench;

/// <summary>
/// How much longer than usual the longest frame takes while people appear whom nobody has seen yet: the first of a run on
/// an empty stage, others behind the first screen, and one in the school.
/// </summary>
/// <param name="isFirstStart">Begins with an empty folder; else with what the first start left there.</param>
internal abstract class NewPeople(bool isFirstStart) : ITopic
{
    private const double Goal = 20d;
    private const float Frame = 1f / 60f;
    private const string Work = "/proc/thread-self/schedstat";

    private static readonly string Folder = Path.Combine(Path.GetTempPath(), "kobura-bench-people");

    private readonly List<double> _frames = [];

    public IEnumerable<Row> Measure()
    {
        if (isFirstStart && Directory.Exists(Folder))
        {
            Directory.Delete(Folder, recursive: true);
        }

        var code = new CodeAhead(Folder);
        using var game = new GameComposition(Folder);
        var world = game.World;
        using var window = new GameWindow(world, new WindowSettings());
        code.Follow(world, window);
        GameQuality.Use(QualityProbe.Measure());
        world.Create("Viewer").Add<Camera>().Transform.Position = new(0f, 1f, -4f);
        Watch(window, () => world.Get<PeopleWorkshop>().Rehearsal.IsCompleted);

        var looks = new Queue<string>(world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal)));
        yield return new Row("Person 1 holds up a frame by", Meet(window, () => world.Spawn(looks.Dequeue())), "ms", Goal);

        world.EnterScene(GameComposition.StartScene);
        for (int i = 1; i <= 10; i++)
        {
            // Some wait there by themselves.
            double held = i <= 3
                ? Watch(window, () => world.All<Person>().Count(static p => p.IsReady) >= i)
                : Meet(window, () => world.Spawn(looks.Dequeue(), new((i - 7) * 0.8f, 0f, 6f)));
            if (i == 1)
            {
                yield return new Row("The first screen with its people and scenery, by", held, "ms");
            }
            else if (i is 2 or 10)
            {
                yield return new Row($"Person {i} there, by", held, "ms", Goal);
            }
        }

        LoadingScene.Go("Quessa_QZ");
        Watch(window, () => world.Find("MainCamera") is not null);
        Watch(window, () => false, 8d);
        var place = world.Find("MainCamera")!.Transform.Point(new(0f, -1.5f, 5f));
        yield return new Row("A new look in the school holds up a frame by", Meet(window, () => world.Spawn(looks.Dequeue(), place)), "ms", Goal);
        yield return new Row("A usual frame there", Usual(), "ms");
    }

    /// <summary>Makes somebody in a frame and watches until they show.</summary>
    private double Meet(GameWindow window, Func<SceneObject> make)
    {
        Person? person = null;
        return Watch(window, () => (person ??= make().Get<Person>()!).IsReady);
    }

    /// <summary>Plays until something has happened and some frames more; gives how much longer than usual the longest frame took.</summary>
    private double Watch(GameWindow window, Func<bool> hasHappened, double patience = 60d)
    {
        _frames.Clear();
        var clock = Stopwatch.StartNew();
        for (int rest = 12; rest > 0 && clock.Elapsed.TotalSeconds < patience;)
        {
            double began = Worked();
            bool isOver = hasHappened();
            window.Step(Frame);
            window.Draw();
            _frames.Add(Worked() - began);
            rest -= isOver ? 1 : 0;
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Max(0d, (Frame * 1000d) - _frames[^1])));
        }

        return _frames.Max() - Usual();
    }

    private double Usual() => _frames.Order().ElementAt(_frames.Count / 2);

    /// <summary>Milliseconds that this thread has worked: on a busy machine, others' work doesn't count. Elsewhere than on Linux it's the clock.</summary>
    private static double Worked() =>
        File.Exists(Work) ? double.Parse(File.ReadAllText(Work).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6 : Stopwatch.GetElapsedTime(0).TotalMilliseconds;
}
