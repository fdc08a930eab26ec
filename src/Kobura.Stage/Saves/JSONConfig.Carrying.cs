using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public CarryingSettings carrying = new();

    public sealed class CarryingSettings : LastingRecord
    {
        /// <summary>Whether others may ask to carry the player.</summary>
        public bool mayBeCarried;
    }
}
