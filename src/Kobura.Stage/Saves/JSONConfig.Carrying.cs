using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public CarryingSettings carrying = new();

    public sealed class CarryingSettings : LastingRecord
    {
        /// <summary>Whether others may carry the player. The player is still asked each time.</summary>
        public bool mayBeCarried;
    }
}
