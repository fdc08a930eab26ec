using System.Globalization;
using Kobura.Game.Foundation;

namespace Kobura.Game.Accounts;

/// <summary>The runes that the player owns, by number from 1 to 50, and the signs that they show beside a name.</summary>
[GameStateHolder]
public static class Runes
{
    private const int Known = 50;

    private static readonly bool[] Owned = new bool[Known + 1];

    /// <summary>Number of the one whose sign the player shows; 0 for none.</summary>
    public static int Selected;

    private static List<Sign> _signs = [];

    static Runes() => GameState.SetStartValues(typeof(Runes));

    public static int Total => Owned.Count(static o => o);

    public static bool Has(int rune) => rune is >= 1 and <= Known && Owned[rune];

    public static void Set(int rune, bool owned) => Owned[rune] = owned;

    /// <summary>The signs as the server sent them.</summary>
    public static void TakeSigns(List<Sign> signs) => _signs = signs;

    /// <summary>The sign of a rune, named by its number or, in older messages, by a word; empty for none.</summary>
    public static string SignOf(string name)
    {
        if (AllStaticMemberVariable.NOT_KX && int.TryParse(name, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
        {
            return _signs.Find(s => s.ID == id)?.Symbol ?? "";
        }

        return name switch
        {
            "STARS_1_1" => "ア",
            "STARS_2_1" => "♫",
            "STARS_3_1" => "☏",
            "STARS_3_2" => "♀",
            "STARS_4_1" => "†",
            "STARS_4_2" => "☬",
            "STARS_5_1" => "Ⓢ",
            "STARS_5_2" => "㋱",
            "STARS_6_1" => "☃",
            "STARS_6_2" => "☯",
            "ADMIN" => "★",
            _ => "",
        };
    }

    private static void StartValues() => Array.Clear(Owned);

    public sealed class Sign
    {
        public int ID;

        public string Symbol = "";
    }
}
