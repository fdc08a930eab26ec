/*
 * Times the yard at each quality level, and then draws the same world through the same camera with
 * WorldRenderer and with BareLibrary to compare them. Median does the timing throughout. For the
 * levels it steps the window before each frame, outside the measured time; for the comparison
 * nothing steps, so both draw an unchanged scene.
 */
using System.Diagnostics;
using Kobura.Engine;
using Raylib_cs;

namespace Kobura.Bench.Topics;

/// <summary>Measures the frames of the school yard with many students at 1280x720.</summary>
internal sealed class Drawing : ITopic
{
    private const int Frames = 40;

    public IEnumerable<Row> Measure()
    {
        var chosen = QualityProbe.Measure();
        using var yard = new Yard(Quality.Low);
        var world = yard.Game.World;
        var graphics = world.Get<Graphics>();

        yard.Settle();
        // The result isn't needed: these frames only run ahead of the measurement of work.
        Median(() => yard.Window.Step(1f / 30f), () => yard.Window.Draw());
        yield return new Row("All processors' work on a frame of it, Low", yard.MeasureWork(), "ms");
        foreach (var quality in Quality.Levels)
        {
            graphics.Quality = quality;
            double time = Median(() => yard.Window.Step(1f / 30f), () => yard.Window.Draw());
            // Low must stay within 40 ms, even if the probe chose it. Another chosen level has 50
            // ms, and the rest have no goal.
            yield return new Row($"Yard with {Yard.Students} students, {quality.Name}", time, "ms", quality == Quality.Low ? 40 : quality == chosen ? 50 : null);
            if (Environment.GetEnvironmentVariable("KOBURA_BENCH_PICTURES") is { Length: > 0 } folder)
            {
                yard.Window.Draw(Path.Combine(folder, $"yard-{quality.Name}.png"));
            }
        }

        // Without shadows, outlines and the sky, which the bare library doesn't draw.
        graphics.Quality = Quality.Medium with { ShadowSize = 0, OutlineDistance = 0f };
        var camera = world.Find("Viewer")!.Get<Camera>()!;
        camera.Background = Engine.Color.White;
        using var renderer = new WorldRenderer(world);
        using var bare = new BareLibrary(world, camera, 1280, 720);
        double ours = double.MaxValue;
        double theirs = double.MaxValue;
        for (int i = 0; i < 5; i++)
        {
            // Both take turns, and each keeps its best median of five, so that a short slowdown of
            // the machine doesn't distort the ratio.
            ours = Math.Min(ours, Median(null, () => Show(() => renderer.Draw(1280, 720))));
            theirs = Math.Min(theirs, Median(null, () => Show(bare.Draw)));
        }

        yield return new Row($"{bare.Triangles} triangles by the renderer", ours, "ms");
        yield return new Row("The same with the bare library", theirs, "ms");
        yield return new Row("Renderer to bare library", ours / theirs, "times", 1.3);
    }

    /// <summary>
    /// Gives both the same start and end of a frame, so that this cost is in both times.
    /// </summary>
    private static void Show(Action draw)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.White);
        draw();
        Raylib.EndDrawing();
    }

    private static double Median(Action? prepare, Action work)
    {
        double[] times = new double[Frames];
        // The five rounds below zero run without being recorded, so first-time costs stay out of
        // the median.
        for (int i = -5; i < Frames; i++)
        {
            prepare?.Invoke();
            long began = Stopwatch.GetTimestamp();
            work();
            if (i >= 0)
            {
                times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            }
        }

        Array.Sort(times);
        return times[Frames / 2];
    }
}
