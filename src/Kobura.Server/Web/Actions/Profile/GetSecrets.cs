using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The secrets that the player has found. Reply: their keys, or NONE.</summary>
[ReadsOnly]
public sealed class GetSecrets(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var counted = await db.Counters.Where(c => c.PlayerId == ask.Player.Id).ToDictionaryAsync(static c => c.Name, static c => c.Value);
        var found = Secrets.All.Where(s => counted.GetValueOrDefault(s.Counter) >= s.Amount).Select(static s => s.Key).ToList();
        return found.Count == 0 ? "NONE" : Reply.Fields(found);
    }
}
