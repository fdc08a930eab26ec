using System.Globalization;

namespace Kobura.Server.Web.Actions;

/// <summary>What the player can pay outfits with. Reply: OK†loyalty points.</summary>
[ReadsOnly]
public sealed class GetUsersQevCoins : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok(ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture)));
}
