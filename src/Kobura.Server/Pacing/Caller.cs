namespace Kobura.Server.Pacing;

/// <summary>One connection; requests that came by it find this among their features.</summary>
internal sealed class Caller(Action hangUp)
{
    private volatile string? _device;

    /// <summary>The device of a player who has been served by it; null until then.</summary>
    public string? Device
    {
        get => _device;
        set => _device = value;
    }

    public void HangUp() => hangUp();
}
