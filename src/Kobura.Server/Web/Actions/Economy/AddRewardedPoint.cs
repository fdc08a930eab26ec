using System.Globalization;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives a point for a tip that the player has read. Reply: OK†message†points.</summary>
public sealed class AddRewardedPoint(DailyLimits limits) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await limits.Use(ask.Player, DailyLimits.UnlockPoint);
        Purse.Earn(ask.Player, Currency.Points, 1);
        return Reply.Ok("You have earned a point", ask.Player.Points.ToString(CultureInfo.InvariantCulture));
    }
}
