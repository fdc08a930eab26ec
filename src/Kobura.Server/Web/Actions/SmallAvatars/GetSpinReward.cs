using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>Draws a prize of the roulette after the player has read a tip. Reply: OK†message†field, from 1.</summary>
public sealed class GetSpinReward(TimedGifts gifts, DailyLimits limits) : WebAction
{
    private const int MostDrawsPerDay = 20;

    public override async Task<string> Run(Ask ask)
    {
        await limits.Use(ask.Player, "roulette", MostDrawsPerDay);
        int field = RandomNumberGenerator.GetInt32(RoulettePrize.All.Count);
        var prize = RoulettePrize.All[field];
        await gifts.Give(ask.Player, prize.Gives, prize.Amount);
        ask.Player.Untold = prize.Text;
        return Reply.Ok(ask.Player.Untold, (field + 1).ToString(CultureInfo.InvariantCulture));
    }
}
