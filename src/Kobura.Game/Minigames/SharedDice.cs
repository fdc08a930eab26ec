namespace Kobura.Game.Minigames;

/// <summary>Chance that comes out the same for all who play: a row of bits that travels with the start and is read again and again.</summary>
public sealed class SharedDice(string bits)
{
    private const int Length = 64;
    private int _next;

    public static string Throw(Random random) => string.Concat(Enumerable.Range(0, Length).Select(_ => random.Next(2)));

    /// <summary>Whether a text that came from somebody else is such a row.</summary>
    public static bool IsValid(string bits) => bits.Length is > 0 and <= Length && bits.All(static b => b is '0' or '1');

    public bool Next() => bits[_next++ % bits.Length] == '1';
}
