/*
 * Lists the player's pets with the day each hatched and, for those let go, the day it left,
 * without tracking them for changes.
 */
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Pets that the player has or had. Reply: the list as JSON.</summary>
[ReadsOnly]
public sealed class GetPetSummary(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long me = ask.Player.Id;
        // LetGo isn't filtered, so departed pets stay in the list; beyond 200, those with the
        // lowest ids drop out.
        var all = await db.Set<HatchedPet>().AsNoTracking().Where(p => p.PlayerId == me).OrderByDescending(static p => p.Id).Take(200).ToListAsync();
        return Reply.Record(new
        {
            eggDelReady = 0,
            eggDelReadyM = "",
            jsonPetSummary = all.Select(static p => new { pet = p.Name, date = p.LetGo is { } gone ? $"{Nests.Date(p.Hatched)} - {Nests.Date(gone)}" : Nests.Date(p.Hatched) }),
        });
    }
}
