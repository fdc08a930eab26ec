using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public LearnedKeys learned = new();

    public sealed class LearnedKeys : LastingRecord
    {
        /// <summary>The player has seen which key does what.</summary>
        public bool knowsTheKeys;

        /// <summary>Which of the first keys the player has tried already, by their order on the screen.</summary>
        public List<int> triedKeys = [];

        /// <summary>What the player has tried of all that came later, such as "Torch".</summary>
        public List<string> triedLater = [];
    }
}
