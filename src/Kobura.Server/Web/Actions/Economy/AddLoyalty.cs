using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Economy;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Draws the prize of the wheel that turns after the player has read a tip: loyalty points, or spins for addSpins. Reply: OK†amount†rank (0 is the
/// best, 6 nothing)†balance.
/// </summary>
[Answers("addLoyalty", "addSpins")]
public sealed class AddLoyalty(DailyLimits limits) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await limits.Use(ask.Player, DailyLimits.Wheel);
        int draw = RandomNumberGenerator.GetInt32(1000);
        var ranks = VideoPrize.Ranks;
        int rank = 0;
        while (draw >= ranks[rank].ChancePerThousand)
        {
            draw -= ranks[rank++].ChancePerThousand;
        }

        bool spins = ask.Func == "addSpins";
        int prize = spins ? ranks[rank].Spins : ranks[rank].Loyalty;
        Purse.Earn(ask.Player, spins ? Currency.Spins : Currency.Loyalty, prize);
        if (prize > 0)
        {
            ask.Player.Untold = spins ? $"Spins won: {prize}" : $"Loyalty points won: {prize}";
        }

        return Reply.Ok(new[] { prize, rank, spins ? ask.Player.Spins : ask.Player.Loyalty }.Select(static n => n.ToString(CultureInfo.InvariantCulture)));
    }
}
