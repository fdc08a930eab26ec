using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Buys a skill at the price in the table "goods". Field of unlockKoburasSkill: skill (STEALTH, SPRINT or
/// MAGIC). Reply: OK†the name in that table; or NOT_ENOUGH_LOYALTY†message. An owned skill costs nothing more.
/// </summary>
[Answers("unlockGlobalChat", "unlockCooldownReduction", "unlockSharePhoto", "unlockXXLStorage", "unlockKoburasSkill")]
public sealed class UnlockSkill(Purse purse) : WebAction
{
    public static string TooPoor => Reply.Fields("NOT_ENOUGH_LOYALTY", "Not enough Loyalty Points!");

    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Func == "unlockKoburasSkill" ? ask.Text("skill") : ask.Func;
        var good = PriceList.Find(name);
        return good.Kind != Possession.Skill ? throw new Refusal("This can't be bought")
            : await purse.Buy(ask.Player, good) ? Reply.Ok(name)
            : TooPoor;
    }
}
