/*
 * Starts the program, chooses between help, list and game, and turns the outcome into an exit
 * code. Play builds the game, the server, the window and the sound in an order that matters,
 * because they are disposed of in reverse. It then hooks saving, ending and the server's start to
 * events of the window and stays in window.Run until that ends. Leave follows in a finally block,
 * before anything is disposed of.
 */
using System.Runtime.ExceptionServices;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura;

internal static class Program
{
    /// <summary>
    /// Returns 0 after a normal end, 2 for a wrong command line and 1 for any other failure. A
    /// missing display or a file error shows only its message; unexpected exceptions show their
    /// stack trace as well.
    /// </summary>
    public static int Main(string[] arguments)
    {
        NativeHeap.KeepTidy();
        Terminal.ConnectToConsole();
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
            Terminal.ShowError(e.Message);
            return 2;
        }
        catch (Exception e)
        {
            // Without this catch, the program would end before the finally block that saves the game.
            Terminal.ShowError(e is NoDisplayException or IOException or UnauthorizedAccessException ? e.Message : e.ToString());
            return 1;
        }
    }

    private static void Play(Options options)
    {
        string folder = GameComposition.FolderOf(options.DataFolder);
        using var signals = new EndSignals();
        var code = new CodeAhead(folder);
        using var game = new GameComposition(folder);

        // A failure on a background thread would otherwise end the game unsaved.
        ExceptionHandling.SetUnhandledExceptionHandler(e =>
        {
            // Returning true marks the exception as handled, so the process goes on.
            game.World.Log.Error("Work beside the game failed", e);
            return true;
        });
        SystemLanguage.UseByDefault();
        Listing.Enter(game.World, options);

        // The server is created before the window and so disposed of after it. Thus no window stays open while a slow server ends.
        using var server = new HomeServer(folder, game.Folder, game.World.Log);
        // A normal run takes the stored quality and measures the machine only if there is none. A
        // picture is made in Ultra, whatever the player has chosen.
        var quality = options.LastPictureFile is null ? GameQuality.Stored ?? QualityProbe.Measure() : Quality.Ultra;
        using var window = new GameWindow(game.World, new WindowSettings
        {
            Multisampling = options.LastPictureFile is null && quality.Multisampling,
            Icon = ProgramIcon.Paint(64),
            Width = options.Width,
            Height = options.Height,
            PlaySeconds = options.PlaySeconds ?? (options.LastPictureFile is null ? null : 0.5f),
            LastPictureFile = options.LastPictureFile,
            MostFramesPerSecond = options.MostFramesPerSecond ?? int.MaxValue,
        });
        if (options.LastPictureFile is not null)
        {
            // Set directly instead of through ApplyAndStore, so that making a picture doesn't
            // replace the player's stored quality.
            game.World.Get<Graphics>().Quality = quality;
        }
        else
        {
            GameQuality.ApplyAndStore(quality);
        }

        // A using declaration accepts null and then disposes of nothing.
        using var sound = options.LastPictureFile is null ? new SoundOutput(game.World) : null;
        if (options.ServerAddress is { } address)
        {
            GameState.ServerAddress = address;
        }
        else
        {
            // Only without a given address does the own server start, and not before the window is
            // shown.
            window.Shown += server.Start;
        }

        code.Follow(game.World, window);
        // Each of these options starts the game for a set purpose, where a question would be in
        // the way.
        if (game.IsAnotherPlayer && options is { LastPictureFile: null, Room: null, Scene: null, ShownThing: null, PlaySeconds: null })
        {
            window.Shown += () => game.World.Interface.Ask(
                "The game is open already", "What you have is in the other window. In this one plays somebody else, with things of their own.",
                "Close this window", GameState.Quit, "Play here");
        }

        if (options.LastPictureFile is not null)
        {
            window.BeforeFrame += game.FinishModels;
        }

        // The end is polled here: a signal or the game only sets a flag, and the window closes
        // before the next frame.
        window.BeforeFrame += () =>
        {
            if (GameState.HasEnded || signals.IsEndRequested)
            {
                window.Close();
            }
        };
        // If Run fails with an exception, Leave in the finally block still runs.
        window.Ending += game.Save;
        try
        {
            window.Run();
        }
        finally
        {
            // Saves the game before the window and the server end, because Windows gives the program only a few seconds when its console is closed.
            game.Leave();
        }
    }
}
