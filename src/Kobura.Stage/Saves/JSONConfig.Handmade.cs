using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public HandmadeSettings handmade = new();

    public sealed class HandmadeSettings : LastingRecord
    {
        /// <summary>Colour behind the workbench, as "#FFE6F4"; empty for the usual one.</summary>
        public string benchBackground = "";

        /// <summary>Whether a new handmade hair style is worn together with the previous one.</summary>
        public bool wearsSeveralHairThings;
    }
}
