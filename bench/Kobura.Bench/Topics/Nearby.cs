/*
 * Scatters tagged things around the player and times the search for what is in reach, thousands of
 * times in a row. The result is the median, and the number found goes into the row's text.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long the action menu needs to find everything in the player's reach, with 200 more things in the school.</summary>
internal sealed class Nearby : ITopic
{
    private const int Things = 200;

    private const int Measurements = 2000;

    public IEnumerable<Row> Measure()
    {
        string data = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new GameComposition(data);
        var world = game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(1f);
        var player = Avatar.Own(GameState.World)!.Object;
        for (int i = 0; i < Things; i++)
        {
            var thing = world.Create("Thing");
            // The tags go through the keys of all prompts in turn, so the search meets every kind
            // that the 200 things suffice for.
            thing.Tag = Doors.All<Prompt>()[i % Doors.All<Prompt>().Count].Key;
            thing.Transform.Position = player.Transform.Position + new Vector3((i % 20) - 10f, 0f, (i / 20) - 5f);
        }

        int found = 0;
        double[] all = new double[Measurements];
        for (int i = -Measurements; i < Measurements; i++)
        {
            long began = Stopwatch.GetTimestamp();
            found = player.Get<Kobura.Game.Player.Nearby>()!.Find().Count;
            // The first 2000 rounds only warm up: their negative numbers all write to entry 0,
            // which round 0 then overwrites.
            all[Math.Max(0, i)] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        Array.Sort(all);
        yield return new Row($"Find {found} things in reach among {Things} more", all[Measurements / 2], "ms", 0.2d);
        // The game is closed before its folder is deleted. The using closes it again at the end,
        // so Dispose has to bear a second call.
        game.Dispose();
        Directory.Delete(data, recursive: true);
    }
}
