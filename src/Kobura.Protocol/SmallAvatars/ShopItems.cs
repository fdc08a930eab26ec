namespace Kobura.Protocol.SmallAvatars;

/// <summary>All items of the shop for small avatars.</summary>
public sealed class ShopItems
{
    public List<ShopItem> jsonShopItems { get; set; } = [];
}
