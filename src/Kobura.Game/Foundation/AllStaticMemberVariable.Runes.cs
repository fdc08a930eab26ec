using System.Globalization;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>The signs that runes show beside a name, as the server sent them.</summary>
    public static List<RuneSymbol> runeSymbols = [];

    /// <summary>The sign of a rune, named by its number or, in older messages, by a word; empty for none.</summary>
    public static string getRUNE(string name)
    {
        if (NOT_KX && int.TryParse(name, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
        {
            return runeSymbols.Find(s => s.ID == id)?.Symbol ?? "";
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

    /// <summary>The own score: in edition QZ from the days played and the runes, else from loyalty and discoveries.</summary>
    public static int GET_PLAYERS_SCORE()
    {
        var save = SaveGame.Instance.newJSON;
        return BUILD_QUESSA_QZ
            ? getAIScore()
            : PLAYER_LOYALTY_TOTAL_COLLECTED + (save.jsonStoryMode.getNumberOfAccomplishedQuests() * 10)
              + save.jsonPossession.miyanesTakenArchivedPictures.Count + save.jsonStoryMode.discoveryList.Count;
    }

    /// <summary>0 once all runes are owned: then others may lead.</summary>
    public static int getAIScore()
    {
        var days = SaveGame.Instance.newJSON.jsonAI;
        return RUNES.TOTAL_RUNES >= RUNES.TOTAL_RUNES_LIMIT
            ? 0
            : days.rawTotal + days.rawPlayStreak + days.rawPlayStreakRecord + days.rawWheels + (RUNES.TOTAL_RUNES * 100);
    }

    public sealed class RuneSymbol
    {
        public int ID;

        /// <summary>Number of runes that it needs.</summary>
        public int Stars;

        public string Symbol = "";
    }
}
