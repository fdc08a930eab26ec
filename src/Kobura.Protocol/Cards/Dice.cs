namespace Kobura.Protocol.Cards;

/// <summary>Dice that fall the same way wherever the same seed is thrown, so that a battle can be played again.</summary>
public sealed class Dice(long seed)
{
    private ulong _state = (ulong)seed;

    /// <summary>A whole number from 0 to below <paramref name="end"/>.</summary>
    public int Next(int end)
    {
        // SplitMix64: every seed is as good as any other.
        ulong mixed = _state += 0x9E3779B97F4A7C15UL;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9UL;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBUL;
        return (int)((mixed ^ (mixed >> 31)) % (ulong)end);
    }
}
