using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;

namespace Kobura.Bench.Topics;

/// <summary>How long a player waits for the first picture, and what the game then weighs.</summary>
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
        yield return new Row("Work of all cores for it", self.TotalProcessorTime.TotalSeconds, "s");

        // The map brings students of its own.
        game.World.EnterScene("Quessa_QZ");
        game.World.Run(1f);
        for (int i = game.World.All<StudentDay>().Count(); i < 30; i++)
        {
            game.World.Spawn("people/student", new(i % 6, 0f, i / 6));
        }

        for (int i = 0; i < 60; i++)
        {
            window.Step(1f / 30f);
            window.Draw();
            game.FinishModels();
        }

        self.Refresh();
        yield return new Row("Memory in the school yard with 30 students", self.WorkingSet64 / 1e6, "MB", 500);
    }
}
