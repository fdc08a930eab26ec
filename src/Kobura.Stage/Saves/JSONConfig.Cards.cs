using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public CardSettings cards = new();

    public sealed class CardSettings : LastingRecord
    {
        /// <summary>Theme of the card pages until the server has sent the account's theme; empty for the first one.</summary>
        public string cardTheme = "";
    }
}
