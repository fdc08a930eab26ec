using System.Globalization;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's balance for the outfit shop. Reply: OK†loyalty points.</summary>
[ReadsOnly]
public sealed class GetUsersQevCoins : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok(ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture)));
}
