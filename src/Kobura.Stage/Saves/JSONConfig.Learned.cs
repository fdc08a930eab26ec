using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public LearnedKeys learned = new();

    public sealed class LearnedKeys : LastingRecord
    {
        /// <summary>Whether the player has seen the overview of the keys.</summary>
        public bool knowsTheKeys;

        /// <summary>The first keys that the player has already tried, by their order on the screen.</summary>
        public List<int> triedKeys = [];

        /// <summary>Later actions that the player has already tried, such as "Torch".</summary>
        public List<string> triedLater = [];
    }
}
