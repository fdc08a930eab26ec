using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The whole reply is the copy of the save game as it came, or "empty".</summary>
[ReadsOnly]
public sealed class LoadBackup(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        await db.Backups.Where(b => b.PlayerId == ask.Player.Id && b.Edition == ask.Edition).Select(static b => b.Payload)
            .SingleOrDefaultAsync().ConfigureAwait(false) ?? "empty";
}
