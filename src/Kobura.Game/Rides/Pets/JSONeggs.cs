namespace Kobura.Game.Rides;

/// <summary>The player's eggs, as the server lists them.</summary>
public sealed class JSONeggs
{
    /// <summary>1 if the player can take a new egg now.</summary>
    public int eggDelReady;

    /// <summary>The text for the player about the next egg.</summary>
    public string eggDelReadyM = "";

    public List<JSONegg> jsonEggs = [];

    public sealed class JSONegg
    {
        public int id;

        /// <summary>The egg's position in the list, starting with 1.</summary>
        public int idForMe;

        public string idC = "", egg_name = "", egg_success_rate = "", date = "", eggStatusSummary = "";
        public int egg_love, egg_heat, egg_nutrition, egg_type, egg_ready;
    }
}
