using System.Globalization;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The player's points, spins and special extras. Reply: OK†points†spins†"1" for each of the extras 1 to 3 that the player has, else "0".
/// </summary>
[ReadsOnly]
public sealed class GetRewardedPointsAndStats(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var owned = await db.Owned(ask.Player.Id, Possession.Exclusive);
        return Reply.Ok(
            ask.Player.Points.ToString(CultureInfo.InvariantCulture),
            ask.Player.Spins.ToString(CultureInfo.InvariantCulture),
            Has(1),
            Has(2),
            Has(3));

        string Has(int extra) => owned.Contains($"exclusive_unlocked_{extra}") ? "1" : "0";
    }
}
