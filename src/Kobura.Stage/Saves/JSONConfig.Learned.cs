using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public LearnedKeys learned = new();

    public sealed class LearnedKeys : LastingRecord
    {
        public bool knowsTheKeys;

        /// <summary>Numbers of the beginners' lessons about keys that the player has finished.</summary>
        public List<int> triedKeys = [];

        /// <summary>
        /// What the player has tried since the first lessons, such as "Torch", and kinds of people and things that Player.FirstSight has shown.
        /// </summary>
        public List<string> triedLater = [];
    }
}
