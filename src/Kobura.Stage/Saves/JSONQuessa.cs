using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>One of the girls who live in the game's world.</summary>
public sealed partial class JSONQuessa : LastingRecord
{
    public int id;

    /// <summary>Given name and family name, joined by "_".</summary>
    public string key = "";

    public bool active;

    public bool spawn;

    public string description = "";
    public Outfit outfit = new();
    public Identity identity = new();
    public AIBehavior aiBehavior = new();

    public sealed class Identity : LastingRecord
    {
        public string gender = "", placeOfBirth = "", personality = "", recordHistory = "", serialNumber = "";
    }

    /// <summary>Numbers of the styles in which she stands, walks, runs and fights.</summary>
    public sealed class AIBehavior : LastingRecord
    {
        public int idle = 2, walking = 2, running = 2;

        /// <summary>
        /// How the girl fights at the player's side: a number of Combat.RecruitStyle, or -1 for the style that follows from her id.
        /// </summary>
        public int recruitStyle = -1;

        internal bool HasUsualMoves => (idle, walking, running) == (2, 2, 2);
    }
}
