using System.Net;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Connections;

namespace Kobura.Server.Pacing;

/// <summary>
/// The open connections of each network. Where there are too many, the oldest of whoever has the most gives way: so nobody shuts out
/// those with whom they share an address.
/// </summary>
/// <param name="most">So many of one network.</param>
/// <param name="mostOfAll">So many of all networks together. Then the one that has the most gives way.</param>
/// <param name="rate">Requests a second that each may bring for long.</param>
internal sealed class Callers(int most, int mostOfAll, int rate)
{
    /// <summary>
    /// To greet who comes by TLS costs the server much more than who only repeats a recorded greeting: a flood of them would take all processors. So there is time
    /// between those of a network, and a whole class still comes in within a second.
    /// </summary>
    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(5);

    private readonly Turns _greetings = new();
    private readonly Dictionary<string, List<Caller>> _all = [];
    private int _count;

    /// <summary>Keeps a connection until it ends.</summary>
    public async Task Serve(ConnectionContext connection, ConnectionDelegate next)
    {
        string network = (connection.RemoteEndPoint as IPEndPoint)?.Address.Network() ?? "";
        var caller = new Caller(connection.Abort, rate);
        connection.Features.Set(caller);
        Add(network, caller)?.HangUp();
        try
        {
            _ = EndSoon(await _greetings.Take(null, network, isSlow: true, isLast: true, connection.ConnectionClosed).ConfigureAwait(false));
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

    private static async Task EndSoon(IDisposable turn)
    {
        await Task.Delay(Breath).ConfigureAwait(false);
        turn.Dispose();
    }

    /// <summary>Who has to go for it, if anybody does.</summary>
    private Caller? Add(string network, Caller caller)
    {
        lock (_all)
        {
            if (!_all.TryGetValue(network, out var callers))
            {
                _all.Add(network, callers = []);
            }

            callers.Add(caller);
            _count++;
            if (callers.Count <= most && _count <= mostOfAll)
            {
                return null;
            }

            var crowd = callers.Count > most ? callers : _all.Values.MaxBy(static c => c.Count)!;
            var last = crowd.GroupBy(static c => c.Device).MaxBy(static g => g.Count())!.First();
            crowd.Remove(last);
            _count--;
            return last;
        }
    }

    private void Remove(string network, Caller caller)
    {
        lock (_all)
        {
            if (!_all.TryGetValue(network, out var callers))
            {
                return;
            }

            _count -= callers.Remove(caller) ? 1 : 0;
            if (callers.Count == 0)
            {
                _all.Remove(network);
            }
        }
    }
}
