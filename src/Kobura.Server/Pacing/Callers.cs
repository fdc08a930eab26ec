using System.Net;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Connections;

namespace Kobura.Server.Pacing;

/// <summary>
/// The open connections of each network. Where there are too many, some give way, as <see cref="Last"/> says: so nobody shuts out those with whom they share
/// an address.
/// </summary>
/// <param name="most">So many of one network.</param>
/// <param name="mostOfAll">So many of all networks together. Then the one that has the most gives way.</param>
/// <param name="rate">Requests a second that each may bring for long.</param>
public sealed class Callers(int most, int mostOfAll, int rate)
{
    /// <summary>
    /// To greet who comes by TLS costs the server much more than who only repeats a recorded greeting: a flood of them would take all processors. So there is time
    /// between those of a network, and a whole class still comes in within a second.
    /// </summary>
    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(5);

    private const int MostGreeted = 2;

    /// <summary>Connections that a game holds at most, while it loads what many others wear.</summary>
    private const int MostOfPlayer = 25;

    private readonly Turns _greetings = new();
    private readonly Dictionary<string, Crowd> _all = [];
    private int _count;

    /// <summary>Keeps a connection until it ends.</summary>
    public async Task Serve(ConnectionContext connection, ConnectionDelegate next)
    {
        string network = (connection.RemoteEndPoint as IPEndPoint)?.Address.Network() ?? "";
        var caller = new Caller(connection.Abort, rate);
        connection.Features.Set(caller);
        var (crowd, over) = Add(network, caller);
        over?.HangUp();
        try
        {
            await Greet(crowd, network, connection.ConnectionClosed).ConfigureAwait(false);
            await next(connection).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (connection.ConnectionClosed.IsCancellationRequested)
        {
            // They didn't wait.
        }
        finally
        {
            Remove(network, caller);
        }
    }

    /// <summary>Waits until it is time for a new connection.</summary>
    private async Task Greet(Crowd crowd, string network, CancellationToken gone)
    {
        var own = await crowd.Greetings.Take(gone).ConfigureAwait(false);
        try
        {
            _ = EndSoon(own, await _greetings.Take(null, network, isSlow: true, isLast: true, gone).ConfigureAwait(false));
        }
        catch
        {
            own.Dispose();
            throw;
        }
    }

    private static async Task EndSoon(params IDisposable[] turns)
    {
        await Task.Delay(Breath).ConfigureAwait(false);
        Array.ForEach(turns, static turn => turn.Dispose());
    }

    /// <summary>Who has to go for it, if anybody does.</summary>
    private (Crowd Own, Caller? Over) Add(string network, Caller caller)
    {
        lock (_all)
        {
            if (!_all.TryGetValue(network, out var own))
            {
                _all.Add(network, own = new Crowd());
            }

            own.Callers.Add(caller);
            _count++;
            if (own.Callers.Count <= most && _count <= mostOfAll)
            {
                return (own, null);
            }

            var largest = own.Callers.Count > most ? own : _all.Values.MaxBy(static c => c.Callers.Count)!;
            var last = Last(largest);
            largest.Callers.Remove(last);
            _count--;
            return (own, last);
        }
    }

    /// <summary>
    /// The oldest one of whoever has more than any game; who isn't known yet may have half of all together, or nobody would come in while somebody opens empty ones. Else
    /// one of the newest account that isn't trusted: with a thousand of those, each with a single one, somebody would cut all others off.
    /// </summary>
    private Caller Last(Crowd crowd) => crowd.Callers.GroupBy(static c => c.Device)
        .MaxBy(g => (g.Count() > (g.Key is null ? most / 2 : MostOfPlayer) ? g.Count() : 0, g.Key is not null && !g.First().IsTrusted, g.First().Account))!.First();

    private void Remove(string network, Caller caller)
    {
        lock (_all)
        {
            if (!_all.TryGetValue(network, out var own))
            {
                return;
            }

            _count -= own.Callers.Remove(caller) ? 1 : 0;
            if (own.Callers.Count == 0)
            {
                _all.Remove(network);
            }
        }
    }

    private sealed class Crowd
    {
        public List<Caller> Callers { get; } = [];

        public NewestFirst Greetings { get; } = new(MostGreeted);
    }
}
