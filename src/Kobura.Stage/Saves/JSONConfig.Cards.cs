using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public CardSettings cards = new();

    public sealed class CardSettings : LastingRecord
    {
        /// <summary>Theme of the card pages, until the server has told the account's; empty for the first one.</summary>
        public string cardTheme = "";
    }
}
