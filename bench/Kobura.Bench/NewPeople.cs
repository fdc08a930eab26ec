/*
 * Plays a game on a folder in the temp directory and reports how far the longest frame rises above
 * the median while people appear: a first one, those of the start scene, more up to ten, and one
 * in the school. Measure is an iterator, so its steps run as the rows are read, and game and
 * window live until the reading ends. Its single spawns go through DelayMilliseconds, which has
 * FrameWatch play until the person's look is visible. The folder outlasts a run; only with
 * isFirstStart is it deleted beforehand.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Bench;

/// <summary>Measures how much new people delay a frame when they appear.</summary>
internal abstract class NewPeople(bool isFirstStart) : ITopic
{
    private const double GoalMilliseconds = 20d;

    private const int StartScenePeople = 3;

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
        var quality = QualityProbe.Measure();
        using var window = new GameWindow(world, new WindowSettings());
        code.Follow(world, window);
        var frames = new FrameWatch(window);
        GameQuality.ApplyAndStore(quality);
        world.Create("Viewer").Add<Camera>().Transform.Position = new(0f, 1f, -4f);
        // Lets the rehearsal end first, so that its frames don't count towards person 1; each
        // Until starts a new list of frames.
        frames.Until(() => world.Get<PeopleWorkshop>().Rehearsal.IsCompleted);

        // Nine names are taken in all: one for person 1, seven for persons 4 to 10 and one in the
        // school. With fewer, Dequeue throws.
        var looks = new Queue<string>(world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal)));
        yield return new Row("Person 1 holds up a frame by", DelayMilliseconds(frames, () => world.Spawn(looks.Dequeue())), "ms", GoalMilliseconds);

        world.EnterScene(GameComposition.StartScene);

        var clock = Stopwatch.StartNew();
        double first = frames.Until(() => clock.Elapsed.TotalSeconds > 2d && world.All<Person>().Count(static p => p.IsLookVisible) >= StartScenePeople);
        yield return new Row("The first screen with its people and scenery, by", first, "ms");
        for (int i = StartScenePeople + 1; i <= 10; i++)
        {
            // Persons 4 to 10 stand in a line from x = -2.4 to 2.4. Each is waited for, though
            // only the first and last of them give a row.
            double held = DelayMilliseconds(frames, () => world.Spawn(looks.Dequeue(), new((i - 7) * 0.8f, 0f, 6f)));
            if (i is StartScenePeople + 1 or 10)
            {
                yield return new Row($"Person {i} there, by", held, "ms", GoalMilliseconds);
            }
        }

        LoadingScene.Go("Quessa_QZ");
        frames.Until(() => world.Find("MainCamera") is not null);
        frames.For(8d);
        var place = world.Find("MainCamera")!.Transform.Point(new(0f, -1.5f, 5f));
        yield return new Row("A new look in the school holds up a frame by", DelayMilliseconds(frames, () => world.Spawn(looks.Dequeue(), place)), "ms", GoalMilliseconds);
        yield return new Row("A usual frame there", frames.MedianMilliseconds, "ms");
    }

    private static double DelayMilliseconds(FrameWatch frames, Func<SceneObject> make)
    {
        Person? person = null;
        // The person is made at the first check, which FrameWatch runs inside a timed frame, so
        // the cost of spawning counts too. Later checks reuse that person.
        return frames.Until(() => (person ??= make().Get<Person>()!).IsLookVisible);
    }
}
