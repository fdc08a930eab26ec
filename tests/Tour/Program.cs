using Kobura.Engine;
using Kobura.Game;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Tour;

// Plays the real game in a real window, like a new player, and saves a picture of each step:
//   dotnet run --project tests/Tour -- FOLDER [WIDTHxHEIGHT] [--frames] [--owner] [--language de] [--only STOP,STOP]
// With --frames it plays at the speed of a real game and prints the longest frames of each step.
// With --owner the player is an administrator and sees the administrators' pages.
// With --language it plays in that language and prints the screens' texts that lack a translation or are cut.
// With --only it makes just the listed stops. A stop has the name of its method.
string folder = args.Length > 0 ? args[0] : "tour";
string[] size = (args.Length > 1 && !args[1].StartsWith('-') ? args[1] : "1280x720").Split('x');
string? only = ValueOf("--only");
string data = Path.Combine(Path.GetTempPath(), "kobura-tour-" + Guid.NewGuid());
try
{
    var watch = args.Contains("--frames") ? new FrameWatch() : null;
    var code = new CodeAhead(data);
    using var game = new GameComposition(data);
    await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(data, "server"), OldestIsAdmin = args.Contains("--owner") });
    GameState.ServerAddress = server.Address;
    game.World.EnterScene(GameComposition.StartScene);
    Quality? quality = watch is null ? null : QualityProbe.Measure();
    using var window = new GameWindow(game.World, new WindowSettings { Width = int.Parse(size[0]), Height = int.Parse(size[1]) });
    if (quality is null)
    {
        window.BeforeFrame += game.FinishModels;
    }
    else
    {
        code.Follow(game.World, window);
        GameQuality.ApplyAndStore(quality);
    }

    var listener = ValueOf("--language") is { } language ? new Listener(game.World, language) : null;
    window.BeforeFrame += () => listener?.Listen();
    int result = new Guide(game.World, window, folder, watch).Walk(only);
    listener?.Print();

    // After a fault the window goes on and only logs it.
    return game.World.Log.Recent.Any(static l => l.StartsWith("error: A part of the frame", StringComparison.Ordinal)) ? 1 : result;
}
finally
{
    Directory.Delete(data, recursive: true);
}

string? ValueOf(string option) => Array.IndexOf(args, option) is >= 0 and var at ? args[at + 1] : null;
