using Kobura.Server;

await using var server = await KoburaServer.StartAsync(ServerOptions.FromArguments(args));
Console.WriteLine($"The server answers at {server.Address}");
await server.WaitForShutdownAsync();
