namespace Kobura.Game.Rides;

/// <summary>The player's eggs, as the server lists them.</summary>
public sealed class JSONeggs
{
    /// <summary>1 if a new one can be taken now.</summary>
    public int eggDelReady;

    /// <summary>When the next one comes.</summary>
    public string eggDelReadyM = "";

    public List<JSONegg> jsonEggs = [];

    public sealed class JSONegg
    {
        public int id;

        /// <summary>Its place in the list, from 1 on.</summary>
        public int idForMe;

        public string idC = "", egg_name = "", egg_success_rate = "", date = "", eggStatusSummary = "";
        public int egg_love, egg_heat, egg_nutrition, egg_type, egg_ready;
    }
}
