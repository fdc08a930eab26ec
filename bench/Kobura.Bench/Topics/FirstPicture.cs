/*
 * Times the way from the start of the process to the first drawn picture, so whatever ran earlier
 * in the same process counts too.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game;

namespace Kobura.Bench.Topics;

internal sealed class FirstPicture : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var self = Process.GetCurrentProcess();
        using var game = new GameComposition(Path.Combine(Path.GetTempPath(), "kobura-bench"));
        game.World.EnterScene(GameComposition.StartScene);
        using var window = new GameWindow(game.World, new WindowSettings());
        window.Step(1f / 60f);
        window.Draw();
        yield return new Row("Start to first picture", (DateTime.Now - self.StartTime).TotalSeconds, "s", 1.5);
        // Processor time adds up over all threads, so it can exceed the seconds of the row above.
        yield return new Row("Work of all cores for it", self.TotalProcessorTime.TotalSeconds, "s");
    }
}
