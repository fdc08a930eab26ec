namespace Kobura.Stage.Saves;

/// <summary>The player's runes, by number from 1, and the signs that they unlock. A player can show one sign beside their name.</summary>
[GameStateHolder]
public static class Runes
{
    private const int Known = 50;

    private static readonly bool[] Owned = new bool[Known + 1];

    /// <summary>0 for none.</summary>
    public static int Selected;

    /// <summary>Empty for none.</summary>
    public static string Sign = "";

    static Runes() => GameState.SetStartValues(typeof(Runes));

    public static int Total => Owned.Count(static o => o);

    public static int Most => AllStaticMemberVariable.NOT_KX ? Known : 6;

    public static bool Has(int rune) => rune is >= 1 and <= Known && Owned[rune];

    public static void Set(int rune, bool owned) => Owned[rune] = owned;

    private static void StartValues() => Array.Clear(Owned);
}
