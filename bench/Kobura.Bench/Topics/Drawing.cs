using System.Diagnostics;
using Kobura.Engine;

namespace Kobura.Bench.Topics;

/// <summary>Frames of the school yard with 30 students at 1280x720.</summary>
internal sealed class Drawing : ITopic
{
    private const int Frames = 40;

    public IEnumerable<Row> Measure()
    {
        foreach (var quality in Quality.Levels)
        {
            using var yard = new Yard(quality);
            for (int i = 0; i < 10; i++)
            {
                yard.Window.Step(1f / 30f);
                yard.Window.Draw();
            }

            var times = new double[Frames];
            for (int i = 0; i < Frames; i++)
            {
                yard.Window.Step(1f / 30f);
                long began = Stopwatch.GetTimestamp();
                yard.Window.Draw();
                times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            }

            Array.Sort(times);
            if (Environment.GetEnvironmentVariable("KOBURA_BENCH_PICTURES") is { Length: > 0 } folder)
            {
                yard.Window.Draw(Path.Combine(folder, $"yard-{quality.Name}.png"));
            }

            yield return new Row($"Yard with {Yard.Students} students, {quality.Name}", times[Frames / 2], "ms");
        }
    }
}
