namespace Kobura.Stage.Saves;

/// <summary>The player's runes, by number from 1, and the signs that they unlock. A player can show one sign beside their name.</summary>
[GameStateHolder]
public static class Runes
{
    private const int HighestNumber = 50;

    private static readonly bool[] Owned = new bool[HighestNumber + 1];

    /// <summary>0 for none.</summary>
    public static int SelectedSign;

    /// <summary>Empty for none.</summary>
    public static string SelectedSignIcon = "";

    static Runes() => GameState.SetStartValues(typeof(Runes));

    public static int Total => Owned.Count(static o => o);

    public static int CountInEdition => AllStaticMemberVariable.NOT_KX ? HighestNumber : 6;

    public static bool Has(int rune) => rune is >= 1 and <= HighestNumber && Owned[rune];

    public static void Set(int rune, bool owned) => Owned[rune] = owned;

    private static void StartValues() => Array.Clear(Owned);
}
