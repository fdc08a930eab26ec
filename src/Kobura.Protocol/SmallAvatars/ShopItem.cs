namespace Kobura.Protocol.SmallAvatars;

/// <summary>A row of the shop for small avatars, as the game gets it.</summary>
public sealed class ShopItem
{
    /// <summary>Its name in requests.</summary>
    public string optionItem { get; set; } = "";

    public string textTitle { get; set; } = "";

    public string textDescribtion { get; set; } = "";

    /// <summary>Of the first level; the next one costs that for each level that the player will have then.</summary>
    public int price { get; set; }

    /// <summary>"gem" or "goldCoin".</summary>
    public string gemPurchaseTypeIcon { get; set; } = "";

    public string icon { get; set; } = "";

    /// <summary>0 for what one can buy without end.</summary>
    public int levelMax { get; set; }

    public int levelCurrent { get; set; }
}
