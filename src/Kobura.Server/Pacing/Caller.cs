namespace Kobura.Server.Pacing;

/// <summary>One connection; requests that came by it find this among their features.</summary>
internal sealed class Caller(Action hangUp)
{
    /// <summary>As many as a game needs to be known.</summary>
    private const int MostFirst = 3;

    private volatile string? _device;
    private int _asked;

    /// <summary>The device of a player who has been served by it; null until then.</summary>
    public string? Device
    {
        get => _device;
        set => _device = value;
    }

    /// <summary>Whether one more request is among the first of this connection. A new one costs who floods more than those.</summary>
    public bool AsksFirst() => _asked < MostFirst && Interlocked.Increment(ref _asked) <= MostFirst;

    public void HangUp() => hangUp();
}
