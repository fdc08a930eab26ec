namespace Kobura.Server.Pacing;

/// <summary>One connection; requests that came by it find this among their features.</summary>
/// <param name="hangUp">Ends it.</param>
/// <param name="rate">Requests a second that it may bring for long; ten times as many at once.</param>
public sealed class Caller(Action hangUp, int rate)
{
    /// <summary>As many as a game needs to be known.</summary>
    private const int MostFirst = 3;

    /// <summary>To answer a flood costs a processor, also where the answer is no. Nobody's game sends so many.</summary>
    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(50);

    private readonly Allowance _requests = new(rate, rate * 10, TimeProvider.System);
    private volatile string? _device;
    private int _asked;

    /// <summary>The device of a player who has been served by it; null until then.</summary>
    public string? Device
    {
        get => _device;
        private set => _device = value;
    }

    /// <summary>That player's account; 0 until then.</summary>
    public long Account { get; private set; }

    public bool IsTrusted { get; private set; }

    /// <summary>A player was recognised.</summary>
    public void Know(string device, long account, bool isTrusted) => (Account, IsTrusted, Device) = (account, isTrusted, device);

    /// <summary>Whether one more request is among the first of this connection. A new one costs who floods more than those.</summary>
    public bool AsksFirst() => _asked < MostFirst && Interlocked.Increment(ref _asked) <= MostFirst;

    /// <summary>Lets a request of a flood wait, and with it all that come behind it.</summary>
    public Task Pace(CancellationToken gone) => _requests.Take() ? Task.CompletedTask : Task.Delay(Breath, gone);

    public void HangUp() => hangUp();
}
