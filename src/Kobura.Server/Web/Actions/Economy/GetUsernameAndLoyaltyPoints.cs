using System.Globalization;

namespace Kobura.Server.Web.Actions;

/// <summary>Reply: user name†loyalty points†points ever collected.</summary>
[ReadsOnly]
public sealed class GetUsernameAndLoyaltyPoints : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Fields(
        ask.Player.Name,
        ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture),
        ask.Player.LoyaltyTotal.ToString(CultureInfo.InvariantCulture)));
}
