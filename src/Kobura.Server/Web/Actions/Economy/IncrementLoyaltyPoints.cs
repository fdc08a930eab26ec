using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Claims loyalty points: one the first time, then five every four hours. The whole reply is FIRST LOYALTY POINT ADDED,
/// LOYALTY POINT ADDED, or a text that says how long to wait.
/// </summary>
public sealed class IncrementLoyaltyPoints : WebAction
{
    private static readonly TimeSpan Pause = TimeSpan.FromHours(4);

    public override Task<string> Run(Ask ask)
    {
        var (player, now) = (ask.Player, DateTime.UtcNow);
        var left = player.NextClaim - now;
        if (left > TimeSpan.Zero)
        {
            return Task.FromResult($"Come back in {left.Hours} h {left.Minutes + 1} min");
        }

        bool first = player.NextClaim == default;
        Purse.Earn(player, Currency.Loyalty, first ? 1 : 5);
        player.NextClaim = now + Pause;
        return Task.FromResult(first ? "FIRST LOYALTY POINT ADDED" : "LOYALTY POINT ADDED");
    }
}
