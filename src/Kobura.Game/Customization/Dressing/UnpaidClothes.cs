using Kobura.Game.Economy;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Clothes that cost points and that the player hasn't bought: others wouldn't see them.</summary>
internal static class UnpaidClothes
{
    /// <summary>Leaves them out of a whole look and tells how many there were. Uniform, hair and eyes stay those from before.</summary>
    public static int LeaveOut(EquippedKobura look, EquippedKobura before, ShopGoods goods)
    {
        int count = 0;
        foreach (var slot in OutfitSlot.All.Where(slot => IsUnpaid(slot.Key(look))))
        {
            string old = slot.Key(before);
            slot.SetKey(look, slot.Name is "UNIFORM" or "HAIR" or "LENSE" && !IsUnpaid(old) ? old : slot.Name switch
            {
                "UNIFORM" or "HAIR" or "LENSE" => slot.Key(new EquippedKobura()),
                _ => EquippedKobura.Nothing,
            });
            count++;
        }

        return count;

        bool IsUnpaid(string key) => goods.Find(key) is { IsOwned: false, Price: > 0 };
    }
}
