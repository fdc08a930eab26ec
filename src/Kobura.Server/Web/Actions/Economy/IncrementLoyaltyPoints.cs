using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Claims loyalty points. The whole reply is FIRST LOYALTY POINT ADDED for the player's first claim, LOYALTY POINT ADDED for later claims, or a text
/// that says how long to wait.
/// </summary>
public sealed class IncrementLoyaltyPoints : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        var claim = LoyaltyClaim.NextOf(ask.Player);
        if (claim.TimeLeft > TimeSpan.Zero)
        {
            int minutes = (int)Math.Ceiling(claim.TimeLeft.TotalMinutes);
            return Task.FromResult($"Come back in {minutes / 60} h {minutes % 60} min");
        }

        claim.Take(ask.Player);
        return Task.FromResult(claim.IsFirst ? "FIRST LOYALTY POINT ADDED" : "LOYALTY POINT ADDED");
    }
}
