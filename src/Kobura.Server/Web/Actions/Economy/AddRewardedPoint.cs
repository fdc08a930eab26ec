using Kobura.Server.Economy;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>A point for a watched video, ten a day at most. Reply: OK.</summary>
public sealed class AddRewardedPoint(Pace pace) : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        if (!pace.Allows($"point {ask.Player.Id}", 5, 5, TimeSpan.FromHours(12)))
        {
            throw new Refusal("That was enough for now, come back later");
        }

        Purse.Earn(ask.Player, Currency.Points, 1);
        return Task.FromResult(Reply.Ok());
    }
}
