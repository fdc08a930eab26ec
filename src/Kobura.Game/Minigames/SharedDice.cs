namespace Kobura.Game.Minigames;

/// <summary>
/// Random bits that are the same for all players, since the start message contains them. After the last bit, the first one follows again. There are
/// only a few rows of bits, so that players can get to know them.
/// </summary>
public sealed class SharedDice(string bits)
{
    private const int MostBits = 64;

    // The eighth row is listed twice, so it is twice as likely as the others.
    private static readonly string[] Rows =
    [
        "1101100001000000011100111010110000111111011101001010100110100100",
        "1010101001001010101100111010110010111011011101001010100110010101",
        "0100011011001001110110001111000011001001001011111100111010001000",
        "1010000101011101000010011111001010010010101000101000100100100110",
        "1010111101110001100011101010011100111010100001110110101000000011",
        "0110101010010010011101000111100110110010110110011000000110100011",
        "1000101010000100101111100010110001100100100000111110010111011100",
        "0000001001011111010111111001001111000001001001000010100001101000",
        "0000001001011111010111111001001111000001001001000010100001101000",
        "0010001101111001001010100010110001011111001010100110000010000100",
        "1101001000111100001110100011001100100110111111001011001010100110",
    ];

    private int _next;

    public static IReadOnlyList<string> All => Rows;

    public string Bits => bits;

    public static string Choose(Random random) => Rows[random.Next(Rows.Length)];

    public static bool IsValid(string bits) => bits.Length is > 0 and <= MostBits && bits.All(static b => b is '0' or '1');

    public bool Next() => bits[_next++ % bits.Length] == '1';

    public int CountZeros(int count)
    {
        int sum = 0;
        for (int i = 0; i < count; i++)
        {
            sum += Next() ? 0 : 1;
        }

        return sum;
    }
}
