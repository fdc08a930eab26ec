using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public FightingProgress fighting = new();

    public sealed class FightingProgress : LastingRecord
    {
        /// <summary>How far the special blow is charged, from 0 to 1.</summary>
        public float gauge;

        /// <summary>The letters of the skills that the player chose for the special blow and hasn't used yet.</summary>
        public string skills = "";
    }
}
