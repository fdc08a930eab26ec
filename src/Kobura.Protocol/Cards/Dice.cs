namespace Kobura.Protocol.Cards;

/// <summary>Random numbers that are the same for the same seed, so that a battle can be replayed.</summary>
public sealed class Dice(long seed)
{
    private ulong _state = (ulong)seed;

    public int Next(int end)
    {
        // SplitMix64 works equally well with every seed.
        ulong mixed = _state += 0x9E3779B97F4A7C15UL;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9UL;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBUL;
        return (int)((mixed ^ (mixed >> 31)) % (ulong)end);
    }
}
