/*
 * Trades whole groups of three spins for points and leaves any remainder with the player.
 */
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Turns spins of the wheel into points. Reply: OK†message, or FAIL†message.</summary>
public sealed class ConvertSpinsToPoints : WebAction
{
    private const int SpinsForPoint = 3;

    public override Task<string> Run(Ask ask)
    {
        // Integer division drops the rest: 7 spins give 2 points, cost 6 and leave 1, while 2
        // spins give 0 and are refused.
        int points = ask.Player.Spins / SpinsForPoint;
        if (points == 0 || !Purse.Pay(ask.Player, Currency.Spins, points * SpinsForPoint))
        {
            throw new Refusal($"You need {SpinsForPoint} spins for a point");
        }

        Purse.Earn(ask.Player, Currency.Points, points);
        return Task.FromResult(Reply.Ok($"Points added: {points}"));
    }
}
