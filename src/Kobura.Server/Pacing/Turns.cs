namespace Kobura.Server.Pacing;

/// <summary>
/// Works on few requests of a network at a time while its others wait, so that whoever sends many keeps nobody else waiting.
/// </summary>
public sealed class Turns
{
    /// <summary>What is slow leaves processors free for all others.</summary>
    private static readonly int MostSlow = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    private const int Most = 8, MostOfDevice = 3;

    /// <summary>Each can take a while and much memory. Somebody has twenty accounts or so: the others need room beside them.</summary>
    private const int MostLarge = 24;

    private readonly Dictionary<(string Network, bool IsSlow), Line> _lines = [];

    /// <summary>Waits for a turn, which ends when it is disposed. Nobody waits for a second one meanwhile.</summary>
    /// <param name="isSlow">It needs much time or memory; such requests have turns of their own.</param>
    /// <param name="gone">Tells that nobody waits for the answer any more.</param>
    public Task<IDisposable> Take(string network, bool isSlow, CancellationToken gone) => Take((network, isSlow), isSlow ? MostSlow : Most, gone);

    /// <summary>
    /// Waits until few other requests of the same device are worked on. To be taken before a turn of the network, so that who sends many keeps
    /// nobody waiting there.
    /// </summary>
    public Task<IDisposable> TakeOwn(string device, bool isSlow, CancellationToken gone) => Take(("device " + device, isSlow), MostOfDevice, gone);

    /// <summary>For what isn't read before its turn: one of each device at a time, before <see cref="TakeLarge"/>.</summary>
    public Task<IDisposable> TakeOwnLarge(string device, CancellationToken gone) => Take(("large of device " + device, true), 1, gone);

    /// <summary>The same for its network.</summary>
    /// <param name="isTrusted">Accounts that were made to send by drops take no turn from verified players.</param>
    public Task<IDisposable> TakeLarge(string network, bool isTrusted, CancellationToken gone) =>
        Take(($"large of {(isTrusted ? "verified players in " : "")}{network}", true), MostLarge, gone);

    /// <summary>For who has had much work done lately, or isn't known: one of them in the network after the other.</summary>
    public Task<IDisposable> TakeLast(string network, CancellationToken gone) => Take(("last of " + network, true), 1, gone);

    private async Task<IDisposable> Take((string Network, bool IsSlow) key, int most, CancellationToken gone)
    {
        var line = Join(key, most);
        try
        {
            await line.Free.WaitAsync(gone).ConfigureAwait(false);
        }
        catch
        {
            Leave(line);
            throw;
        }

        return new Turn(this, line);
    }

    private Line Join((string Network, bool IsSlow) key, int most)
    {
        lock (_lines)
        {
            var line = _lines.GetValueOrDefault(key) ?? (_lines[key] = new Line(key, new SemaphoreSlim(most)));
            line.Length++;
            return line;
        }
    }

    private void Leave(Line line)
    {
        lock (_lines)
        {
            if (--line.Length == 0)
            {
                _lines.Remove(line.Key);
            }
        }
    }

    private sealed record Line((string Network, bool IsSlow) Key, SemaphoreSlim Free)
    {
        /// <summary>Requests that wait or are worked on.</summary>
        public int Length { get; set; }
    }

    private sealed class Turn(Turns turns, Line line) : IDisposable
    {
        public void Dispose()
        {
            line.Free.Release();
            turns.Leave(line);
        }
    }
}
