namespace Kobura.Protocol.SmallAvatars;

public sealed class ShopItem
{
    /// <summary>The item's name in requests.</summary>
    public string optionItem { get; set; } = "";

    public string textTitle { get; set; } = "";

    public string textDescribtion { get; set; } = "";

    /// <summary>Price of the first level. Each further level costs this much more than the last. Without a highest level, the price stays.</summary>
    public int price { get; set; }

    /// <summary>The currency: "gem" or "goldCoin".</summary>
    public string gemPurchaseTypeIcon { get; set; } = "";

    public string icon { get; set; } = "";

    /// <summary>Highest level of the item; 0 for no limit.</summary>
    public int levelMax { get; set; }

    public int levelCurrent { get; set; }
}
