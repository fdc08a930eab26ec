using Kobura.Game.Economy;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Clothes that the player hasn't bought or unlocked: others wouldn't see them.</summary>
internal static class UnpaidClothes
{
    /// <summary>Leaves them out of a whole look and tells how many there were. Uniform, hair and eyes stay those from before.</summary>
    public static int LeaveOut(EquippedKobura look, EquippedKobura before, ShopGoods goods) =>
        LeaveOut(look, before, key => goods.Find(key) is { IsOwned: false, Price: > 0 });

    /// <summary>The same for whatever is missing for other reasons.</summary>
    public static int LeaveOut(EquippedKobura look, EquippedKobura before, Func<string, bool> isMissing)
    {
        int count = 0;
        foreach (var slot in OutfitSlot.All.Where(slot => isMissing(slot.Key(look))))
        {
            string old = slot.Key(before);
            slot.SetKey(look, slot.Name is "UNIFORM" or "HAIR" or "LENSE" && !isMissing(old) ? old : slot.Name switch
            {
                "UNIFORM" or "HAIR" or "LENSE" => slot.Key(new EquippedKobura()),
                _ => EquippedKobura.Nothing,
            });
            count++;
        }

        return count;
    }
}
