/*
 * Runs the server as a child process and lets the parent read its costs. Start launches this
 * program again with "serve", which leads to Serve in the child. The two talk over the standard
 * streams: the child prints its address and then one token a line, and it lives until the parent
 * closes its input in Dispose. Any other line printed before the tokens would be taken for one of
 * them.
 */
using System.Diagnostics;
using System.Globalization;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.Extensions.DependencyInjection;

namespace Kobura.Bench.Rooms;

/// <summary>The server in a process of its own, so that its work is measured without that of the players.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    private ServerProcess(Process process, string address, string[] tokens) => (_process, Address, Tokens) = (process, address, tokens);

    public string Address { get; }

    public string[] Tokens { get; }

    public TimeSpan ProcessorTime
    {
        get
        {
            // Process caches what it has read about the child; Refresh drops that, so that two
            // readings can differ.
            _process.Refresh();
            return _process.TotalProcessorTime;
        }
    }

    /// <summary>
    /// A megabyte is 1,000,000 bytes here. There is no Refresh, so the value may date from soon
    /// after ProcessorTime was last read.
    /// </summary>
    public double MemoryMegabytes => _process.WorkingSet64 / 1e6;

    public static async Task<ServerProcess> Start(int players)
    {
        var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["serve", players.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        string address = await ReadLine();
        string[] tokens = new string[players];
        for (int i = 0; i < players; i++)
        {
            // Serve prints the tokens in the order of the accounts, so the index is the player's
            // number.
            tokens[i] = await ReadLine();
        }

        return new ServerProcess(process, address, tokens);

        // A null line means that the child closed its output, for instance because it failed while
        // starting.
        async Task<string> ReadLine() =>
            await process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server ended.");
    }

    /// <summary>Runs the server in the started process until the process's input ends.</summary>
    public static async Task Serve(int players)
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid().ToString("N"));
        await using (var server = await KoburaServer.StartAsync(new ServerOptions { Data = folder }))
        {
            Console.WriteLine(server.Address);
            var tokens = server.Services.GetRequiredService<PlayerTokens>();
            using var scope = server.Services.CreateScope();
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            var accounts = Enumerable.Range(0, players).Select(static i => new Player { Name = $"Player{i}", NameKey = $"player{i}" }).ToList();
            db.AddRange(accounts);
            // Saved before the tokens are issued, so that each is for an account already in the
            // database.
            db.SaveChanges();
            accounts.ForEach(player => Console.WriteLine(tokens.Issue(player)));

            await Console.In.ReadToEndAsync();
        }

        // Must follow the block above, whose end disposes the server that uses the folder.
        Directory.Delete(folder, recursive: true);
    }

    public void Dispose()
    {
        // Closing the input lets ReadToEndAsync in Serve return. The wait gives the child up to
        // ten seconds to stop and delete its folder.
        _process.StandardInput.Close();
        _process.WaitForExit(TimeSpan.FromSeconds(10));
        _process.Dispose();
    }
}
