using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Pays with loyalty points. Field: item, a skill of "goods.txt", which then belongs to the account; or costs, for what only
/// the save game keeps. Reply: OK, or NOT_ENOUGH_LOYALTY†message.
/// </summary>
public sealed class SubtractLoyalty(KoburaDb db) : WebAction
{
    private const int Dearest = 10_000;

    public override async Task<string> Run(Ask ask)
    {
        string item = ask.Optional("item");
        bool paid = item.Length > 0
            ? await UnlockSkill.Buy(db, ask.Player, item).ConfigureAwait(false)
            : ask.Player.Pay(ask.Number("costs", 0, Dearest));
        return paid ? Reply.Ok() : Reply.Fields(UnlockSkill.TooPoor, "Not enough Loyalty Points!");
    }
}
