namespace Kobura.Game.Foundation;

/// <summary>What edition QEV's fights share: chance that is the same on all machines.</summary>
[GameStateHolder]
public static class AllStaticQev
{
    private const int Protections = 10;

    internal static readonly string[] randonNumbers =
    [
        "1101100001000000011100111010110000111111011101001010100110100100",
        "1010101001001010101100111010110010111011011101001010100110010101",
        "0100011011001001110110001111000011001001001011111100111010001000",
        "1010000101011101000010011111001010010010101000101000100100100110",
        "1010111101110001100011101010011100111010100001110110101000000011",
        "0110101010010010011101000111100110110010110110011000000110100011",
        "1000101010000100101111100010110001100100100000111110010111011100",
        "0000001001011111010111111001001111000001001001000010100001101000",
        "0010001101111001001010100010110001011111001010100110000010000100",
        "1101001000111100001110100011001100100110111111001011001010100110",
    ];

    /// <summary>The row of zeros and ones that everybody in the room goes through; who opens the room shares one.</summary>
    public static string currentRandomNumbers = "";

    public static int currentRandomNumbersIndex, CURRENT_DIFFICULTY;

    private static int _shield;

    static AllStaticQev() => GameState.SetStartValues(typeof(AllStaticQev));

    /// <summary>Any of the rows, to be shared with the room.</summary>
    public static string getRandomNumbers() => AllStaticMemberVariable.getRandomFloatFromArray(randonNumbers);

    /// <summary>The next throw of the coin; after the last one it begins again.</summary>
    public static bool getNextTrueOrFalse()
    {
        currentRandomNumbersIndex %= currentRandomNumbers.Length;
        return currentRandomNumbers[currentRandomNumbersIndex++] == '1';
    }

    /// <summary>Which of the ten sets of armour the next enemy wears, from 1; they take turns.</summary>
    public static int RNG_SHIELD() => _shield = (_shield % Protections) + 1;

    private static void StartValues() => (currentRandomNumbers, CURRENT_DIFFICULTY) = (randonNumbers[0], 1);
}
