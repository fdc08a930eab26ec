namespace Kobura.Server.Pacing;

/// <summary>
/// Works on few requests of a network at a time while its others wait, so that whoever sends many keeps nobody else waiting.
/// </summary>
public sealed class Turns
{
    /// <summary>What is slow leaves processors free for all others.</summary>
    private static readonly int MostSlow = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    private const int Most = 8, MostOfDevice = 3;

    private readonly Dictionary<(string Network, bool IsSlow), Line> _lines = [];
    private readonly FairLine _slow = new(MostSlow);

    /// <summary>Those of a network who wait for each other: accounts that were made for it keep no verified players waiting.</summary>
    public static string CrowdOf(string network, bool areTrusted) => areTrusted ? $"verified in {network}" : network;

    /// <summary>Waits for a turn for something short, which ends when it is disposed. Nobody waits for a second one meanwhile.</summary>
    /// <param name="gone">Tells that nobody waits for the answer any more.</param>
    public Task<IDisposable> Take(string network, CancellationToken gone) => Take((network, false), Most, gone);

    /// <summary>For who isn't known: one of them in the network after the other.</summary>
    public Task<IDisposable> TakeLast(string network, CancellationToken gone) => Take(("unknown in " + network, true), 1, gone);

    /// <summary>
    /// Waits for all turns that a request needs. The device's comes first, so that who sends many keeps nobody waiting in their network. The last one is
    /// for what is slow or comes last, from wherever: somebody with accounts in many networks would take all processors and much memory, rooms would stand
    /// still, and everybody's changes would wait behind large ones. There networks take turns: one has thousands of devices, all of which ask for the first time.
    /// </summary>
    /// <param name="device">Null if it isn't known.</param>
    /// <param name="network">Where the request comes from, as <see cref="CrowdOf"/> has it.</param>
    /// <param name="isSlow">It needs much time or memory; such requests have turns of their own.</param>
    /// <param name="isLast">The device has had much work done lately, and comes behind all others there.</param>
    /// <param name="gone">Tells that nobody waits for the answer any more.</param>
    public async Task<IDisposable> Take(string? device, string network, bool isSlow, bool isLast, CancellationToken gone)
    {
        var taken = new Taken();
        try
        {
            if (device is not null)
            {
                taken.Push(await Take(("device " + device, isSlow), MostOfDevice, gone).ConfigureAwait(false));
            }

            // Who comes last waits for others who do, with half of the turns.
            int most = isSlow ? MostSlow : Most;
            taken.Push(await (isLast ? Take(("last of " + network, isSlow), (most + 1) / 2, gone) : Take((network, isSlow), most, gone)).ConfigureAwait(false));
            if (isSlow)
            {
                taken.Push(await _slow.Take(network, gone).ConfigureAwait(false));
            }
            else if (isLast)
            {
                taken.Push(await Take(("last of all networks", false), Most / 2, gone).ConfigureAwait(false));
            }

            return taken;
        }
        catch
        {
            taken.Dispose();
            throw;
        }
    }

    /// <summary>
    /// For who changes something, as an account's changes come one after the other, and so do those of all devices that have none yet. Here they wait
    /// without a connection to the database, and others' changes don't come behind them.
    /// </summary>
    /// <param name="account">0 for none yet.</param>
    public Task<IDisposable> TakeChange(long account, CancellationToken gone) => Take(($"changes of {account}", false), 1, gone);

    /// <summary>
    /// For a change, before all its other turns: on many devices an account would hold those of its network while one change waits for the other. Short
    /// ones don't wait for slow ones here, such as a picture.
    /// </summary>
    public Task<IDisposable> TakeOwn(long account, bool isSlow, CancellationToken gone) => Take(($"own changes of {account}", isSlow), 1, gone);

    /// <summary>
    /// For what can take a while to come, and much memory: one of each account at a time, on however many devices, and one that is large. Nobody's bag waits
    /// for their back-up.
    /// </summary>
    public Task<IDisposable> TakeOwnLong(long account, bool isLarge, CancellationToken gone) => Take(($"long of {account}", isLarge), 1, gone);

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

    private sealed class Taken : Stack<IDisposable>, IDisposable
    {
        public void Dispose()
        {
            while (TryPop(out var turn))
            {
                turn.Dispose();
            }
        }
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
