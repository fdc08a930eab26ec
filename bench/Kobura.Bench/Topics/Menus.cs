/*
 * Runs a server within the same process, times the way from the click on an edition to the start
 * menu, and then tries each side menu. Open gives the median time of one menu, and Measure reports
 * only the menu with the highest. Game and server keep their data below one new folder, which is
 * deleted at the end.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long the start menu takes to open with a real server, and the slowest of its side menus.</summary>
internal sealed class Menus : ITopic
{
    private const int TimesOpened = 15;

    public IEnumerable<Row> Measure()
    {
        string data = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new GameComposition(data);
        // The iterator cannot await, so it blocks until the server runs and its address is known.
        var server = KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(data, "server") }).GetAwaiter().GetResult();
        GameState.ServerAddress = server.Address;
        var world = game.World;
        world.EnterScene(GameComposition.StartScene);
        world.Run(1f);
        SaveGame.Instance.userAgreedToTermsAndPrivacy();

        long began = Stopwatch.GetTimestamp();
        world.Interface.Click("play-qz");
        Patience.Until(() => world.Interface.Screen<StartMenu>() is not null, () => world.Step(0.016f));
        yield return new Row("From the chosen edition to the start menu", Stopwatch.GetElapsedTime(began).TotalSeconds, "s", 3d);

        // Entries whose screen the catalogue lacks are left out, since Open relies on getting a
        // screen.
        var screens = MenuDoor.StartMenuEntries.Concat(MenuDoor.MoreMenuEntries).Select(static d => d.Screen).Where(world.Catalogue.HasScreen).ToList();
        var (name, time) = screens.Select(s => (Name: s, Time: Open(world, s))).MaxBy(static s => s.Time);
        yield return new Row($"Open \"{name}\" again, the slowest of {screens.Count} menus", time, "ms", 16d);
        // The server stops before its folder is deleted.
        server.DisposeAsync().AsTask().Wait();
        Directory.Delete(data, recursive: true);
    }

    private static double Open(World world, string name)
    {
        double[] all = new double[TimesOpened];
        // Round -1 is the first opening; it runs like the others but is not stored, so the row
        // speaks of opening again.
        for (int i = -1; i < TimesOpened; i++)
        {
            long began = Stopwatch.GetTimestamp();
            var screen = world.Interface.Open(name)!;
            world.Step(1f / 60f);
            world.Interface.Paint();
            if (i >= 0)
            {
                all[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            }

            // The menu stays open a moment and gets time to close, both outside the measured part,
            // so each round starts alike.
            world.Run(0.2f);
            screen.Close();
            world.Run(0.1f);
        }

        // Of 15 sorted times, index 7 is the exact middle.
        Array.Sort(all);
        return all[TimesOpened / 2];
    }
}
