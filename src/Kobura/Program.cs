using System.Runtime.ExceptionServices;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura;

internal static class Program
{
    public static int Main(string[] arguments)
    {
        NativeHeap.KeepTidy();
        Terminal.Join();
        try
        {
            var options = Options.Parse(arguments);
            if (options.IsHelp)
            {
                Console.WriteLine(Options.Help);
            }
            else if (options.IsList)
            {
                Listing.Print(GameComposition.Catalogue());
            }
            else
            {
                Play(options);
            }

            return 0;
        }
        catch (OptionException e)
        {
            Terminal.Complain(e.Message);
            return 2;
        }
        catch (Exception e)
        {
            // Without this catch, the program would end before the finally block that saves the game.
            Terminal.Complain(e is NoDisplayException or IOException or UnauthorizedAccessException ? e.Message : e.ToString());
            return 1;
        }
    }

    private static void Play(Options options)
    {
        string folder = GameComposition.FolderOf(options.Data);
        using var signals = new EndSignals();
        var code = new CodeAhead(folder);
        using var game = new GameComposition(folder);

        // A failure on a background thread would otherwise end the game unsaved.
        ExceptionHandling.SetUnhandledExceptionHandler(e =>
        {
            game.World.Log.Error("Work beside the game failed", e);
            return true;
        });
        SystemLanguage.Offer();
        Listing.Enter(game.World, options);

        // The server is made before the window, so that it ends after it. A slow server then keeps no window open.
        using var server = new HomeServer(folder, game.Folder, game.World.Log);
        var quality = options.Shot is null ? GameQuality.Kept ?? QualityProbe.Measure() : Quality.Ultra;
        using var window = new GameWindow(game.World, new WindowSettings
        {
            Multisampling = options.Shot is null && quality.Multisampling,
            Icon = ProgramIcon.Paint(64),
            Width = options.Width,
            Height = options.Height,
            Seconds = options.Seconds ?? (options.Shot is null ? null : 0.5f),
            Shot = options.Shot,
            MostFrames = options.Frames ?? int.MaxValue,
        });
        if (options.Shot is not null)
        {
            game.World.Get<Graphics>().Quality = quality;
        }
        else
        {
            GameQuality.Use(quality);
        }

        using var sound = options.Shot is null ? new SoundOutput(game.World) : null;
        if (options.Server is { } address)
        {
            GameState.ServerAddress = address;
        }
        else
        {
            window.Shown += server.Start;
        }

        code.Follow(game.World, window);
        if (game.IsAnotherPlayer && options is { Shot: null, Room: null, Scene: null, Show: null, Seconds: null })
        {
            // After an accidental second start, all progress seems to be gone. The question explains why.
            window.Shown += () => game.World.Interface.Ask(
                "The game is open already", "What you have is in the other window. In this one plays somebody else, with things of their own.",
                "Close this window", GameState.Quit, "Play here");
        }

        if (options.Shot is not null)
        {
            window.BeforeFrame += game.FinishModels;
        }

        window.BeforeFrame += () =>
        {
            if (GameState.HasEnded || signals.HaveCome)
            {
                window.Close();
            }
        };
        window.Ending += game.Save;
        try
        {
            window.Run();
        }
        finally
        {
            // Leaving comes first, because Windows gives the program only a few seconds when its console is closed.
            game.Leave();
        }
    }
}
