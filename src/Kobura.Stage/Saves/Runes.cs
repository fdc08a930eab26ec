namespace Kobura.Stage.Saves;

/// <summary>The player's runes, by number from 1, and the signs that they unlock. A player can show one sign beside their name.</summary>
[GameStateHolder]
public static class Runes
{
    /// <summary>Highest number of a rune.</summary>
    private const int Known = 50;

    private static readonly bool[] Owned = new bool[Known + 1];

    /// <summary>Number of the sign that the player wears; 0 for none.</summary>
    public static int Selected;

    /// <summary>The icon of the selected sign; empty for none.</summary>
    public static string Sign = "";

    static Runes() => GameState.SetStartValues(typeof(Runes));

    public static int Total => Owned.Count(static o => o);

    /// <summary>Number of runes in this edition.</summary>
    public static int Most => AllStaticMemberVariable.NOT_KX ? Known : 6;

    public static bool Has(int rune) => rune is >= 1 and <= Known && Owned[rune];

    public static void Set(int rune, bool owned) => Owned[rune] = owned;

    private static void StartValues() => Array.Clear(Owned);
}
