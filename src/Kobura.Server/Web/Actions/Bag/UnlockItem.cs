using Kobura.Server.Bag;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Opens a surprise that the player has; what was in it lies among the new things. Reply: OK†message, or FAIL†message.</summary>
public sealed class UnlockItem(Bags bags) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var found = await bags.Redeem(ask.Player, Voucher.Surprise).ConfigureAwait(false) ?? throw new Refusal("You have no surprise left");
        ask.Player.Untold = $"You found \"{found.Name}\"";
        return Reply.Ok(ask.Player.Untold);
    }
}
