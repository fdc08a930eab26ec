/*
 * Tells which sticker categories a player may use; the database is asked once at most, and the
 * returned function answers from that result.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;

namespace Kobura.Server.Social;

public static class StickerRights
{
    public static async Task<Func<string, bool>> StickerRightsOf(this KoburaDb db, Player who, string edition)
    {
        bool hasAll = edition != "QZ" || await db.Owns(who.Id, Possession.Exclusive, "exclusive_unlocked_5");
        return category => hasAll || !Stickers.LockedCategories.Contains(category);
    }
}
