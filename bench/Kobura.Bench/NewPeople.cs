using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Bench;

/// <summary>
/// How much longer than usual the longest frame takes while people appear whom nobody has seen yet: the first of a run on
/// an empty stage, others behind the first screen, and one in the school.
/// </summary>
/// <param name="isFirstStart">Begins with an empty folder; else with what the first start left there.</param>
internal abstract class NewPeople(bool isFirstStart) : ITopic
{
    private const double Goal = 20d;

    private static readonly string Folder = Path.Combine(Path.GetTempPath(), "kobura-bench-people");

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
        var frames = new FrameWatch(window);
        GameQuality.Use(QualityProbe.Measure());
        world.Create("Viewer").Add<Camera>().Transform.Position = new(0f, 1f, -4f);
        frames.Until(() => world.Get<PeopleWorkshop>().Rehearsal.IsCompleted);

        var looks = new Queue<string>(world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal)));
        yield return new Row("Person 1 holds up a frame by", Meet(frames, () => world.Spawn(looks.Dequeue())), "ms", Goal);

        world.EnterScene(GameComposition.StartScene);
        for (int i = 1; i <= 10; i++)
        {
            // Some wait there by themselves. The first picture of the screen itself and its letters belongs to the first of them.
            double held = i <= 3
                ? frames.Until(() => world.All<Person>().Count(static p => p.IsReady) >= i && world.Interface.Screens.Count > 0)
                : Meet(frames, () => world.Spawn(looks.Dequeue(), new((i - 7) * 0.8f, 0f, 6f)));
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
        frames.Until(() => world.Find("MainCamera") is not null);
        frames.For(8d);
        var place = world.Find("MainCamera")!.Transform.Point(new(0f, -1.5f, 5f));
        yield return new Row("A new look in the school holds up a frame by", Meet(frames, () => world.Spawn(looks.Dequeue(), place)), "ms", Goal);
        yield return new Row("A usual frame there", frames.Usual, "ms");
    }

    /// <summary>Makes somebody in a frame and watches until they show.</summary>
    private static double Meet(FrameWatch frames, Func<SceneObject> make)
    {
        Person? person = null;
        return frames.Until(() => (person ??= make().Get<Person>()!).IsReady);
    }
}
