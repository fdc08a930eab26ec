using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Removes clothes from a look that the player hasn't bought or unlocked, as other players wouldn't see them.</summary>
internal static class UnpaidClothes
{
    /// <summary>
    /// Removes unpaid and locked things from a look, and gives their number. Uniform, hair and eyes return to those from
    /// before, or to free ones if these are missing, too. Clothes already worn stay, except in editions with clothes for points.
    /// </summary>
    /// <param name="goods">The player's purchases; null if unknown. Then only free things are kept.</param>
    public static int LeaveOut(EquippedKobura look, EquippedKobura before, ShopGoods? goods)
    {
        bool IsMissing(string key) => Wearables.Find(key) is { } thing && (EditionHas.ClothesForPoints || !WardrobePage.IsWorn(before, thing))
            && (Gates.IsLocked(thing) || (goods is null ? !WardrobePage.IsFree(thing, before) : goods.Missing(key) is not null));
        bool IsOpenWithTrousers(JSONUniform thing) => thing.type == "UNIFORM" && Dresser.HasTrousers(thing.key) && !IsMissing(thing.key);
        int count = 0;
        foreach (var slot in OutfitSlot.All.Where(slot => IsMissing(slot.Key(look))))
        {
            string old = slot.Key(before);
            slot.SetKey(look, slot.Name is "UNIFORM" or "HAIR" or "LENSE" && !IsMissing(old) ? old : slot.Name switch
            {
                "UNIFORM" when Dresser.HasTrousers(slot.Key(look)) && Wearables.All.FirstOrDefault(IsOpenWithTrousers) is { } other => other.key,
                "UNIFORM" or "HAIR" or "LENSE" => slot.Key(new EquippedKobura()),
                _ => EquippedKobura.Nothing,
            });
            count++;
        }

        return count;
    }
}
