namespace Kobura.Protocol.SmallAvatars;

/// <summary>All rows of the shop for small avatars.</summary>
public sealed class ShopItems
{
    public List<ShopItem> jsonShopItems { get; set; } = [];
}
