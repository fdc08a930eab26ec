/*
 * Builds a record of light things up to the weight limit, shows it in the empty school and watches
 * until each thing has its object. The clock gives the whole time, the FrameWatch the longest
 * frame, and the window's count of programs before and after gives those made while loading.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Stage;

namespace Kobura.Bench;

/// <summary>Measures how the largest world that players may show to others loads.</summary>
internal sealed class LargeWorld : ITopic
{
    private const int MostWorldWeight = 10_000;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench-world"));
        var world = game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY);
        game.Play(3f);
        var record = new WorldRecord();
        CatalogueThing[] kinds = [.. CatalogueThing.All.Where(static t => t.Weight < 10)];
        // The kinds take turns until the next one would pass the limit, so the weight ends at or
        // just below it. The loop needs at least one kind lighter than 10.
        for (int i = 0, weight = 0; weight + kinds[i % kinds.Length].Weight <= MostWorldWeight; i++)
        {
            weight += kinds[i % kinds.Length].Weight;
            // Things stand in rows of 46, one apart: number 100 lands at x = -15 and z = -21.
            record.jsonJSONSaveObjects.Add(new WorldRecord.Thing { key = kinds[i % kinds.Length].Name, pos = new((i % 46) - 23f, 0f, (i / 46) - 23f) });
        }

        var ground = world.First<BuildingGround>()!;
        int programs = game.Window.Programs;
        var watch = new FrameWatch(game.Window);
        var clock = Stopwatch.StartNew();
        double longest = watch.Until(() =>
        {
            // The condition is asked again and again, but the world may be shown only once. The
            // check also has to come first, because All is true for an empty ground.
            if (ground.Things.Count == 0)
            {
                BuiltWorld.Show(world, record, keeps: false);
            }

            return ground.Things.All(t => ground.ObjectOf(t.Id) is not null);
        });
        yield return new Row($"{record.jsonJSONSaveObjects.Count} things are there after", clock.Elapsed.TotalSeconds, "s", 10);
        // The row names a whole frame, so the usual frame is added to the hold-up that Until
        // returns.
        yield return new Row("longest frame meanwhile", longest + watch.MedianMilliseconds, "ms", 50);
        yield return new Row("drawing programs made meanwhile", game.Window.Programs - programs, "", 0);
    }
}
