/*
 * Wraps the shop's items in one object, whose list starts empty, not null.
 */
namespace Kobura.Protocol.SmallAvatars;

public sealed class ShopItems
{
    public List<ShopItem> jsonShopItems { get; set; } = [];
}
