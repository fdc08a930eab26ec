/*
 * Visits each map in turn within one game and window. For each it times the choice up to the first
 * drawing, then adds walking students and takes the median of 40 drawings. Show passes real
 * seconds while the game goes on, once in the menu and once per map, so that work left over from
 * loading does not fall into the timed drawings.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long it takes to enter a map, and the frames there with many students.</summary>
internal sealed class Maps : ITopic
{
    private const int Students = 30;

    private const double MenuSeconds = 8d;

    private const double SettlingSeconds = 4d;

    private static readonly string[] Scenes =
    [
        "Quessa_QZ", "!_Scene_Map_Two", "Quessa_QZ_PARTY", "!_Scene_Map_Three", "Quessa_QZ_EMPTY", "Quessa_QZ_VOXEL", "Quessa_QZ_ZOMBIE",
        "!_Scene_Map_PoseRoom",
    ];

    public IEnumerable<Row> Measure()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench");
        var code = new CodeAhead(folder);
        using var game = new GameComposition(folder);
        var world = game.World;
        world.Get<Graphics>().Quality = Quality.Low;
        world.EnterScene(GameComposition.StartScene);
        using var window = new GameWindow(world, new WindowSettings());
        // The helper is made before the game, but can follow only when world and window exist.
        code.Follow(world, window);

        Show(window, MenuSeconds);
        foreach (string scene in Scenes)
        {
            long began = Stopwatch.GetTimestamp();
            var load = world.LoadScene(scene);
            Patience.Until(() => load.IsDone, () => window.Step(1f / 60f));

            // The first drawing belongs to the measured time, as the player waits for it too.
            window.Draw();
            yield return new Row($"{scene}: choice to first picture", Stopwatch.GetElapsedTime(began).TotalSeconds, "s", 3);

            var start = world.Find("SPAWNING_POINT_PLAYER")!.Transform;
            for (int i = 0; i < Students; i++)
            {
                // Rows of six in front of the spawning point, turned with it: student 8 stands 0.3
                // to the side and 5.5 ahead.
                var at = start.Position + Vector3.Transform(new Vector3((i % 6 * 0.5f) - 1.3f, 0f, 3f + (i / 6 * 2.5f)), start.Rotation);
                // Each starts the walk 0.13 later than the one before, so the students do not all
                // move in the same pose.
                world.Spawn("people/student", at, start.Rotation).Get<Animator>()!.Play("walk", blend: 0f, time: i * 0.13f);
            }

            for (int i = 0; i < 12; i++)
            {
                game.FinishModels();
                window.Step(1f / 30f);
                window.Draw();
            }

            Show(window, SettlingSeconds);
            double[] times = new double[40];
            for (int i = 0; i < times.Length; i++)
            {
                window.Step(1f / 30f);
                // The clock starts after the step, so the row holds drawing time only.
                began = Stopwatch.GetTimestamp();
                window.Draw();
                times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            }

            Array.Sort(times);
            // After sorting, index 20 of 40 is the upper of the two middle values, which a few
            // slow drawings hardly move.
            yield return new Row($"{scene}: frame with {Students} students", times[times.Length / 2], "ms", 50);
        }
    }

    private static void Show(GameWindow window, double seconds)
    {
        // Bound to the clock, not to a number of frames: a faster machine runs more steps in the
        // same seconds.
        var clock = Stopwatch.StartNew();
        while (clock.Elapsed.TotalSeconds < seconds)
        {
            window.Step(1f / 30f);
            window.Draw();
        }
    }
}
