using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public CarryingSettings carrying = new();

    public sealed class CarryingSettings : LastingRecord
    {
        /// <summary>The player is still asked each time.</summary>
        public bool mayBeCarried;
    }
}
