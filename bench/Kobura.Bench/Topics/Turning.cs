/*
 * Turns the yard's viewer round in small steps and times each step together with its drawing. The
 * first picture gets a row of its own, and the longest of the others shows how much a first look
 * in a new direction holds up a frame.
 */
using System.Diagnostics;
using Kobura.Engine;

namespace Kobura.Bench.Topics;

internal sealed class Turning : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Low);
        var viewer = yard.Game.World.Find("Viewer")!.Transform;
        var times = new List<double>();

        Patience.Until(() => !yard.Game.World.Get<Graphics>().IsPictureFrozen, () => yard.Window.Step(1f / 30f));
        for (int i = 0; i < 150; i++)
        {
            // Three degrees a frame, so 150 frames make a full circle and a quarter.
            viewer.LocalAngles = new(7f, i * 3f, 0f);

            // After a while without input, the game would clean up its memory.
            yard.Game.World.Input.MarkActive();
            long began = Stopwatch.GetTimestamp();
            yard.Window.Step(1f / 30f);
            yard.Window.Draw();
            times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }

        yield return new Row("First picture of the yard", times[0], "ms");
        times.RemoveAt(0);
        yield return new Row("Longest frame of a first look round", times.Max(), "ms", 150);
    }
}
