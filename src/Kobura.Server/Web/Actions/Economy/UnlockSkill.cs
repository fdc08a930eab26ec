using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Buys a skill for loyalty points at the price in "goods.txt". Field of unlockKoburasSkill: skill (STEALTH, SPRINT or
/// MAGIC). Reply: OK† the name of the skill; or NOT_ENOUGH_LOYALTY†message. Whoever has the skill pays nothing.
/// </summary>
[Answers("unlockGlobalChat", "unlockCooldownReduction", "unlockSharePhoto", "unlockXXLStorage", "unlockKoburasSkill")]
public sealed class UnlockSkill(KoburaDb db) : WebAction
{
    public const string TooPoor = "NOT_ENOUGH_LOYALTY";

    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Func == "unlockKoburasSkill" ? ask.Text("skill") : ask.Func;
        return await Buy(db, ask.Player, name).ConfigureAwait(false) ? Reply.Ok(name) : Reply.Fields(TooPoor, "Not enough Loyalty Points!");
    }

    /// <summary>False if the player can't pay.</summary>
    internal static async Task<bool> Buy(KoburaDb db, Player player, string name)
    {
        var good = Goods.Find(name);
        if (good.Kind != Possession.Skill)
        {
            throw new Refusal("This can't be bought");
        }

        if (await db.Owns(player.Id, good.Kind, good.Key).ConfigureAwait(false))
        {
            return true;
        }

        if (!player.Pay(good.Price))
        {
            return false;
        }

        db.Give(player.Id, good.Kind, good.Key);
        return true;
    }
}
