/*
 * Decides which clothes a player may wear. DrawOpenClothes picks by chance clothes that are open
 * without being owned, in edition QZ alone. Clean first loads the player's possessions, cape
 * counter, paintings and friendship rank, then hands LookRecord.Clean a check that judges each key
 * from these values without further queries.
 */
using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Looks;
using Kobura.Protocol.SmallAvatars;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Economy;

public sealed class Closet(KoburaDb db)
{
    private const string MermaidUnlock = "exclusive_unlocked_4";

    private const string OthersPaintingsSkill = "outfit_plus_plus";

    private const string ShopPrefix = "QEV_";

    private const int HighestOpenDraw = 49;

    /// <summary>
    /// The kinds that the checks in Clean ask for. A kind missing here would count as not owned,
    /// since Clean loads no others.
    /// </summary>
    private static readonly string[] Kinds = [Possession.Clothes, Possession.Outfit, Possession.Exclusive];
    private static readonly Secrets.Secret Cape = Secrets.All.Single(static s => s.Key == "CAPE");

    /// <summary>Clothes that the player may wear now without owning them.</summary>
    public async Task<IReadOnlyList<string>> DrawOpenClothes(long playerId, string edition)
    {
        if (edition != "QZ")
        {
            return [];
        }

        int runes = await db.Possessions.CountAsync(p => p.PlayerId == playerId && p.Kind == Possession.Rune);
        // GetInt32 gives 0 to draws - 1, and a garment opens at 49 or less. With 200, that is 50
        // of 200, a quarter; up to 50, everything opens, as it does with the 1 for enough runes.
        // Max is needed because GetInt32 throws for 0 or less.
        int draws = runes >= OwnerSettings.All.TOTAL_RUNES_AUTO_UNLOCK() ? 1 : Math.Max(1, OwnerSettings.All.AUTO_UNLOCK_CHANCE());
        return
        [
            .. PriceList.All.Where(g => g.Value.Kind == Possession.Clothes && RandomNumberGenerator.GetInt32(draws) <= HighestOpenDraw)
                .Select(static g => g.Key),
        ];
    }

    /// <summary>The look without impossible values and without locked clothes; null if the text holds no look.</summary>
    public async Task<string?> Clean(long playerId, string edition, string look)
    {
        // Kind and key are joined by a space, exactly as Owns builds its text below.
        var owned = await db.Possessions.Where(p => p.PlayerId == playerId && Kinds.Contains(p.Kind))
            .Select(static p => p.Kind + " " + p.Key).ToHashSetAsync();
        bool hasCape = await db.Counted(playerId, Cape.Counter) >= Cape.Amount;
        // Null lifts the limit: outside KX, or with the skill, paintings of other players pass
        // too. Otherwise only the player's own textures do.
        var painted = edition == "KX" && !await db.Owns(playerId, Possession.Skill, OthersPaintingsSkill)
            ? await db.Set<Creation>().Where(c => c.PlayerId == playerId && c.Kind == "texture").Select(static c => c.Id).ToHashSetAsync() : null;
        int rank = await db.FriendshipRank(playerId);
        // Rings need a high enough friendship rank and paintings an allowed number; an unreadable
        // number fails, except for a painting while the limit is lifted. Other keys must pass all
        // three checks.
        return LookRecord.Clean(look, key => key.StartsWith(LookRecord.RingPrefix, StringComparison.Ordinal)
            ? int.TryParse(key.AsSpan(LookRecord.RingPrefix.Length), CultureInfo.InvariantCulture, out int ring) && BondRules.RankForRing(ring) <= rank
            : key.StartsWith(LookRecord.PaintingPrefix, StringComparison.Ordinal)
            ? painted is null || (long.TryParse(key[LookRecord.PaintingPrefix.Length..], CultureInfo.InvariantCulture, out long id) && painted.Contains(id))
            : IsOpen(key) && IsPaid(key) && IsUnlocked(SmallUniforms.UnlockField(key)));

        bool IsOpen(string key) => ClothesGates.Of(key) switch
        {
            ClothesGate.Secret => hasCape,
            ClothesGate.Mermaid => edition != "QZ" || Owns(Possession.Exclusive, MermaidUnlock),
            _ => true,
        };

        // Shop clothes count by their outfit: "QEV_12_3" asks for outfit 12. For the rest, only KX
        // looks at the price, and there a key without a price is refused.
        bool IsPaid(string key) =>
            key.StartsWith(ShopPrefix, StringComparison.Ordinal) ? IsFromShop(key[ShopPrefix.Length..].Split('_')[0])
            : edition != "KX" || (PriceList.ClothesPrices.TryGetValue(key, out int price) && (price == 0 || Owns(Possession.Clothes, key)));

        bool IsFromShop(string number) => int.TryParse(number, CultureInfo.InvariantCulture, out int id)
            && Outfits.All.FirstOrDefault(o => o.Id == id) is { } outfit && (outfit.Price == 0 || Owns(Possession.Outfit, Outfits.Key(id)));

        bool IsUnlocked(string name) => name.Length == 0 || Owns(Possession.Exclusive, name);

        bool Owns(string kind, string key) => owned.Contains($"{kind} {key}");
    }
}
