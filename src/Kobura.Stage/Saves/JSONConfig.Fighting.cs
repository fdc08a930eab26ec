using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public FightingProgress fighting = new();

    public sealed class FightingProgress : LastingRecord
    {
        /// <summary>How far the special blow is charged, from 0 to 1.</summary>
        public float gauge;

        /// <summary>The skills that were chosen for it, by their letters.</summary>
        public string skills = "";
    }
}
