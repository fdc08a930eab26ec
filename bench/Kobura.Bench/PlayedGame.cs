/*
 * Sets up a game, its window and a local server on one folder, and gives topics the means to drive
 * them. Play advances the game in steps of a thirtieth of a second through Show, which draws
 * unless the picture is frozen. The constructor plays a second before the server starts and
 * another once the game has its address. The server's data lies inside the folder, so dispose this
 * before deleting it.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Stage;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench;

/// <summary>The whole game, as players start it: with a window, its own server and the quality that suits the machine.</summary>
internal sealed partial class PlayedGame : IDisposable
{
    private readonly KoburaServer _server;

    public PlayedGame(string folder)
    {
        var code = new CodeAhead(folder);
        Game = new GameComposition(folder);
        World.EnterScene(GameComposition.StartScene);
        World.Get<Graphics>().Quality = QualityProbe.Measure();
        Window = new GameWindow(World, new WindowSettings());
        code.Follow(World, Window);
        Play(1f);
        _server = KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(folder, "server") }).GetAwaiter().GetResult();
        GameState.ServerAddress = _server.Address;
        Play(1f);
    }

    public GameComposition Game { get; }

    public GameWindow Window { get; }

    public World World => Game.World;

    /// <summary>
    /// Puts the player straight into the server's database, without a request, and stores it before
    /// a token is issued for it.
    /// </summary>
    public string TokenOfNewPlayer(string name)
    {
        using var scope = _server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var player = db.Players.Add(new Player { Name = name, NameKey = name }).Entity;
        db.SaveChanges();
        return _server.Services.GetRequiredService<PlayerTokens>().Issue(player);
    }

    public static double MemoryMegabytes()
    {
        using var self = Process.GetCurrentProcess();
        return self.WorkingSet64 / 1e6;
    }

    public double KeptMegabytes()
    {
        // The graphics card's copies are freed some frames after their originals.
        for (int i = 0; i < 2; i++)
        {
            // An object with a finalizer survives the collection that finds it dead, and only a
            // later one can free it. That's why there are two rounds.
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
            Play(2f);
        }

        if (OperatingSystem.IsLinux())
        {
            // Hands free heap pages back to the system; otherwise the working set would still
            // include memory that was already released.
            _ = Trim(0);
        }

        return MemoryMegabytes();
    }

    public void Play(float seconds)
    {
        // Counts game time and doesn't wait for the clock. Any positive duration gives at least
        // one frame: 0.001 gives one, 0.05 gives two.
        for (float t = 0f; t < seconds; t += 1f / 30f)
        {
            Show();
            Game.FinishModels();
        }
    }

    public void Show()
    {
        Window.Step(1f / 30f);
        if (!World.Get<Graphics>().IsPictureFrozen)
        {
            Window.Draw();
        }
    }

    public void Dispose()
    {
        // Takes things down in the reverse order of the constructor: server, window, game.
        _server.DisposeAsync().AsTask().Wait();
        Window.Dispose();
        Game.Dispose();
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint spare);
}
