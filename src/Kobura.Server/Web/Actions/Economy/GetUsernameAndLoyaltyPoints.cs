using System.Globalization;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's loyalty points. Reply: user name†points†points ever collected†points of the next claim†seconds until that claim.</summary>
[ReadsOnly]
public sealed class GetUsernameAndLoyaltyPoints : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        var (player, claim) = (ask.Player, LoyaltyClaim.NextOf(ask.Player));
        int seconds = Math.Max(0, (int)Math.Ceiling(claim.TimeLeft.TotalSeconds));
        return Task.FromResult(Reply.Fields(
            [player.Name, .. new[] { player.Loyalty, player.LoyaltyTotal, claim.Amount, seconds }.Select(static n => n.ToString(CultureInfo.InvariantCulture))]));
    }
}
