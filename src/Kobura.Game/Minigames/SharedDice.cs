using Kobura.Game.Foundation;

namespace Kobura.Game.Minigames;

/// <summary>
/// Chance that comes out the same for all who play: a row of bits that travels with the start and is read again and again. Starts choose
/// among a few rows, so that players get to know the bridges.
/// </summary>
public sealed class SharedDice(string bits)
{
    private const int Length = 64;

    // The eighth comes twice as often as the others.
    private static readonly string[] Rows = [.. AllStaticQev.randonNumbers[..8], .. AllStaticQev.randonNumbers[7..]];

    private int _next;

    public static IReadOnlyList<string> All => Rows;

    /// <summary>All of its bits, from the first one on.</summary>
    public string Bits => bits;

    public static string Choose(Random random) => Rows[random.Next(Rows.Length)];

    /// <summary>Whether a text that came from somebody else is such a row.</summary>
    public static bool IsValid(string bits) => bits.Length is > 0 and <= Length && bits.All(static b => b is '0' or '1');

    public bool Next() => bits[_next++ % bits.Length] == '1';

    /// <summary>How many of the next bits aren't set.</summary>
    public int Sum(int count)
    {
        int sum = 0;
        for (int i = 0; i < count; i++)
        {
            sum += Next() ? 0 : 1;
        }

        return sum;
    }
}
