using Kobura.Protocol.Social;
using Kobura.Server.Data;

namespace Kobura.Server.Social;

/// <summary>Some stickers of the school's edition have to be unlocked, wherever they are written.</summary>
public static class StickerRights
{
    /// <summary>Tells by its category whether the player may send a sticker.</summary>
    public static async Task<Func<string, bool>> StickersOf(this KoburaDb db, Player who, string edition)
    {
        bool hasAll = edition != "QZ" || await db.Owns(who.Id, Possession.Exclusive, "exclusive_unlocked_5");
        return category => hasAll || !Stickers.Locked.Contains(category);
    }
}
