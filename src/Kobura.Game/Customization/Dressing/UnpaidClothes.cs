/*
 * Takes out of a new look what the player may not wear and returns how many slots were changed.
 * RemoveFrom checks each slot of the look and puts a replacement into those that fail, so the
 * caller can tell the player about the count.
 */
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Clothes in a look that the player hasn't bought or unlocked.</summary>
internal static class UnpaidClothes
{
    /// <param name="goods">Null if the player's purchases are unknown.</param>
    public static int RemoveFrom(EquippedKobura look, EquippedKobura before, ShopGoods? goods)
    {
        // Unknown keys pass. Where clothes don't cost points, things worn before pass too. With
        // unknown purchases just free things do.
        bool IsMissing(string key) => Wearables.Find(key) is { } thing && (EditionHas.ClothesForPoints || !WardrobePage.IsWorn(before, thing))
            && (Gates.IsLocked(thing) || (goods is null ? !WardrobePage.IsFree(thing, before) : goods.MissingPurchase(key) is not null));
        bool IsOpenWithTrousers(JSONUniform thing) => thing.type == "UNIFORM" && Dresser.HasTrousers(thing.key) && !IsMissing(thing.key);
        int count = 0;
        foreach (var slot in OutfitSlot.All.Where(slot => IsMissing(slot.Key(look))))
        {
            string old = slot.Key(before);
            // Uniform, hair and eyes go back to the old thing if that is allowed, then to a
            // default, with trousers replaced by permitted trousers if there are some. Other slots
            // are emptied.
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
