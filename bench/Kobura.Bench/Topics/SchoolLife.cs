/*
 * Runs a school without drawing and reports three things: how fast a day passes, how far the
 * longest frame exceeds the usual one around the start of a lesson, and the processor time for a
 * frame at a fixed hour. All use the same world in this order, so later rows start from what
 * earlier ones left. The warm-up comes first, to let the students spread out and the code be
 * compiled.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

/// <summary>Measures the work for 30 students who live in the school, and the longest frame at the start of a lesson. Nothing is drawn.</summary>
internal sealed class SchoolLife : ITopic
{
    private const int Students = 30;

    private const float FrameSeconds = 1f / 30f;

    private const float WarmUpSeconds = 60f;

    private const float MeasuredSeconds = 10f;

    private const int Turns = 11;

    public IEnumerable<Row> Measure()
    {
        using var game = new GameComposition(Path.Combine(Path.GetTempPath(), "kobura-bench"));
        var world = game.World;
        // Must be set before the scene is entered, so that the number is known when the students
        // are made.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = Students;
        world.EnterScene("Quessa_QZ");
        world.Run(2f);
        game.FinishModels();
        world.Run(WarmUpSeconds, FrameSeconds);

        var clock = Stopwatch.StartNew();
        // Eight phases are taken as a day. The row divides their game seconds by the real seconds,
        // so 25 means that a day passes 25 times faster than it would in play.
        world.Run(Timetable.PhaseSeconds * 8f, FrameSeconds);
        yield return new Row("A school day passes", Timetable.PhaseSeconds * 8f / clock.Elapsed.TotalSeconds, "x real time", 25, MoreIsBetter: true);

        // Overwritten at each hour, so the row shows the last visit to 14.3. The earlier visits
        // run the same code beforehand.
        double usual = 0d, longest = 0d;
        foreach (float hour in (ReadOnlySpan<float>)[10.87f, 14.3f, 10.87f, 14.3f])
        {
            // Shortly before lessons and before gym.
            SchoolClock.Instance.PassTo(hour);
            world.Run(3f, FrameSeconds);
            var frames = new List<double>();
            for (int i = 0; i < 180; i++)
            {
                long began = Stopwatch.GetTimestamp();
                world.Step(FrameSeconds);
                frames.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            }

            (usual, longest) = (frames.Order().ElementAt(90), frames.Max());
        }

        yield return new Row("The longest frame as a lesson begins, beyond the usual one", longest - usual, "ms", 20);

        SchoolClock.Instance.PassTo(12.7f);
        // The stopped clock keeps the hour at 12.7, so that no phase changes between the turns.
        SchoolClock.Instance.IsRunning = false;
        world.Run(WarmUpSeconds, FrameSeconds);

        double[] turns = [.. Enumerable.Range(0, Turns).Select(_ => Milliseconds(world)).Order()];
        yield return new Row($"{world.All<Mind>().Count} people live there, walking and all", turns[Turns / 2], "ms a frame", 1);
    }

    /// <summary>
    /// Uses the processor time of the whole process, which includes work on other threads and
    /// leaves out time spent waiting.
    /// </summary>
    private static double Milliseconds(World world)
    {
        var began = Process.GetCurrentProcess().TotalProcessorTime;
        int frames = (int)(MeasuredSeconds / FrameSeconds);
        for (int i = 0; i < frames; i++)
        {
            world.Step(FrameSeconds);
        }

        return (Process.GetCurrentProcess().TotalProcessorTime - began).TotalMilliseconds / frames;
    }
}
