namespace Kobura.Server.Pacing;

/// <summary>Counts what each network holds of something that there isn't much of.</summary>
/// <param name="most">So much of it.</param>
public sealed class Share(long most)
{
    private readonly Dictionary<string, long> _held = [];

    /// <summary>Holds more, or less with an amount below 0. False, and nothing changes, if that would be too much.</summary>
    public bool Add(string network, long amount)
    {
        lock (_held)
        {
            long held = _held.GetValueOrDefault(network) + amount;
            if (amount > 0 && held > most)
            {
                return false;
            }

            _held[network] = held;
            if (held == 0)
            {
                _held.Remove(network);
            }

            return true;
        }
    }
}
