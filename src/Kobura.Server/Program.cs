using Kobura.Server;

KoburaServer server;
try
{
    server = await KoburaServer.StartAsync(ServerOptions.FromArguments(args));
}
catch (Exception e)
{
    Console.Error.WriteLine($"The server can't start: {e.Message}");
    return 1;
}

await using (server)
{
    Console.WriteLine($"The server answers at {server.Address}");
    await server.WaitForShutdownAsync();
    return 0;
}
