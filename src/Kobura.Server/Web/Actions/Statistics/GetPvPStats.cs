/*
 * Reads the player's two counters, wins before defeats, and replies with both as
 * culture-independent text.
 */
using System.Globalization;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's fights against others. Reply: OK†wins†defeats.</summary>
[ReadsOnly]
public sealed class GetPvPStats(KoburaDb db) : WebAction
{
    /// <summary>
    /// The reads run one after the other, as a database context can't run two queries at once.
    /// </summary>
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(await Number(ask, IncrementDeathsPvP.WinCounter), await Number(ask, IncrementDeathsPvP.DefeatCounter));

    private async Task<string> Number(Ask ask, string counter) => (await db.Counted(ask.Player.Id, counter)).ToString(CultureInfo.InvariantCulture);
}
