using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public LearnedKeys learned = new();

    public sealed class LearnedKeys : LastingRecord
    {
        public bool knowsTheKeys;

        /// <summary>Numbers of the first lessons that the player has already finished.</summary>
        public List<int> triedKeys = [];

        /// <summary>What the player has tried since the first lessons, such as "Torch", and kinds of things that the camera has introduced.</summary>
        public List<string> triedLater = [];
    }
}
