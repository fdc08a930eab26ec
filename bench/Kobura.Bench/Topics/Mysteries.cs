/*
 * Times two arrivals of people in one game: a staged scene built directly, then the first day of
 * the story in its own map. One FrameWatch serves all waits, and each wait ends when the people
 * report that they are there.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game.Mysteries;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures how much the people of the detective story delay a frame when they appear.</summary>
internal sealed class Mysteries : ITopic
{
    public IEnumerable<Row> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-bench-").FullName;
        using var game = new PlayedGame(folder);
        var world = game.World;
        EditionStart.Begin(world, AllStaticMemberVariable.GAME_SET.QVR);
        game.Play(5f);
        var frames = new FrameWatch(game.Window);
        var stage = world.Create("Stage").Add<QVR_MovieLikeScene>();
        stage.makeIt(0);
        yield return new Row("Ten staged people come, by", frames.Until(() => stage.HasAllPeople), "ms", 50d);
        // The staged people go before the map loads, so they do not weigh on the next rows.
        stage.Object.Destroy();

        LoadingScene.Go("Quessa_QVR_REMAKE");
        // This wait covers the loading of the map and its result is dropped. The clock starts
        // after it, so the rows hold only what the story's people need.
        frames.Until(() => Avatar.Own(world) is not null && world.First<InitStuffForStoryModeQVR>() is not null);
        var clock = Stopwatch.StartNew();
        double held = frames.Until(() => world.First<InitStuffForStoryModeQVR>()!.IsReady);
        yield return new Row("Monday is there after", clock.Elapsed.TotalSeconds, "s", 2d);
        yield return new Row("Its people come, by", held, "ms", 20d);
        yield return new Row("A usual frame there", frames.MedianMilliseconds, "ms");
    }
}
