/*
 * Looks the partner up by name key and keeps one row for each player, partner and action. The
 * row's existence decides between the two replies.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Remembers that the player did something with a partner. Fields: "user_name_her", "user_action". Reply: UNIQUE_SCAN the first time, ERROR_7007
/// later.
/// </summary>
public sealed class ScanUnique(KoburaDb db) : WebAction
{
    private static readonly string[] Actions = ["SCAN", "HUG", "HOLD_HANDS", "HIGH_FIVE", "GIVE_GIFT"];

    public override async Task<string> Run(Ask ask)
    {
        string partner = Names.Key(ask.Text("user_name_her"));
        string action = ask.Text("user_action");
        // Without a match this gives 0, which the next check refuses as an unknown partner.
        long partnerId = await db.Players.Where(p => p.NameKey == partner).Select(static p => p.Id).SingleOrDefaultAsync();
        if (partnerId == 0 || partnerId == ask.Player.Id || !Actions.Contains(action))
        {
            throw new Refusal("There is no such partner or action");
        }

        // The key has a direction: if A hugs B, B's first hug of A still counts as new.
        if (await db.PartnerActions.FindAsync(ask.Player.Id, partnerId, action) is not null)
        {
            return "ERROR_7007";
        }

        // Only names from the list above get here, compared with case.
        db.PartnerActions.Add(new PartnerAction { PlayerId = ask.Player.Id, PartnerId = partnerId, Action = action });
        return "UNIQUE_SCAN";
    }
}
