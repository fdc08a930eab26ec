using System.Globalization;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>When the save game was last copied. Reply: a text to show†seconds since then.</summary>
[ReadsOnly]
public sealed class GetSafeGamePreview(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var saved = await db.Backups.Where(b => b.PlayerId == ask.Player.Id && b.Edition == ask.Edition).Select(static b => (DateTime?)b.Saved)
            .SingleOrDefaultAsync().ConfigureAwait(false);
        return saved is { } time
            ? Reply.Fields(
                "Last back-up: " + time.ToString("yyyy-MM-dd HH:mm 'UTC'", CultureInfo.InvariantCulture),
                ((long)Math.Ceiling((DateTime.UtcNow - time).TotalSeconds)).ToString(CultureInfo.InvariantCulture))
            : Reply.Fields("No back-up yet", "0");
    }
}
