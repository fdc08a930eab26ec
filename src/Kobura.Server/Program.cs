/*
 * Starts the server from its arguments, prints what its owner should know, and runs until
 * shutdown. It ends with 0 after help or a normal shutdown, 2 for bad arguments and 1 if the
 * server can't start.
 */
using Kobura.Server;

// Comes before the arguments are read, so that help appears even if others among them are wrong.
if (args.Any(static a => a is "--help" or "-h"))
{
    Console.WriteLine(ServerOptions.Help);
    return 0;
}

ServerOptions options;
try
{
    options = ServerOptions.FromArguments(args);
}
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

// Queries to SQLite block a thread, and the pool adds threads slowly. With too few at the start, rooms would stall.
const int Threads = 64;
ThreadPool.GetMinThreads(out int workers, out int ports);
// Only ever raises the minimum: a machine that starts with 96 workers keeps them.
ThreadPool.SetMinThreads(Math.Max(workers, Threads), ports);

KoburaServer server;
try
{
    server = await KoburaServer.StartAsync(options);
}
catch (Exception e)
{
    Console.Error.WriteLine($"The server can't start: {e.Message}");
    return 1;
}

// The server is disposed after the shutdown, and also if something in this block throws.
await using (server)
{
    Console.WriteLine($"The server answers at {server.Address}");
    if (server.ReplacedDatabase is { } aside)
    {
        Console.WriteLine(
            $"It can't read its last database, which is kept as {aside}. {(server.CopyTime is { } day ? $"Players have what they had on {day:u}" : "All players begin anew")}");
    }

    // Without a public address, mails link to the address printed above, which players elsewhere
    // may not reach.
    if (options is { Mail: not null, PublicAddress: null })
    {
        Console.WriteLine("The links in its mails lead there, too.");
        Console.WriteLine("If players can't open that, say how they reach the server: --publicaddress https://play.example.org");
    }

    if (options is { Admins: "", Moderators: "", OldestIsAdmin: false })
    {
        Console.WriteLine("Nobody looks after its players yet: complaints wait, and so does what players want to show everybody.");
        Console.WriteLine("Name yourself by the number on your account screen, and start it again: --admins 12");
    }

    await server.WaitForShutdownAsync();
    return 0;
}
