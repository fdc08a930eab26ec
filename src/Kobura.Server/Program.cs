using Kobura.Server;

await using var server = await KoburaServer.StartAsync(ServerOptions.FromArguments(args));
await server.WaitForShutdownAsync();
