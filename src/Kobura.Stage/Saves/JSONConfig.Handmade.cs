using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public HandmadeSettings handmade = new();

    public sealed class HandmadeSettings : LastingRecord
    {
        /// <summary>Colour behind the workbench, as "#FFE6F4"; empty for the usual one.</summary>
        public string benchBackground = "";

        public bool wearsSeveralHairThings;
    }
}
