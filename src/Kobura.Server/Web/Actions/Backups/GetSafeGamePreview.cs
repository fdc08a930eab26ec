using System.Globalization;
using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The time of the last back-up. Reply: a text to show†seconds since the last copy†seconds since the older copy; 0 for no copy.</summary>
[ReadsOnly]
public sealed class GetSafeGamePreview(Backups backups) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (last, before) = (await Saved(isBefore: false), await Saved(isBefore: true));
        return last is { } time
            ? Reply.Fields("Last back-up: " + time.ToString("yyyy-MM-dd HH:mm 'UTC'", CultureInfo.InvariantCulture), Since(last), Since(before))
            : Reply.Fields("No back-up yet", "0", "0");

        Task<DateTime?> Saved(bool isBefore) => backups.Of(ask.Player, ask.Edition, isBefore).Select(static b => (DateTime?)b.Saved).SingleOrDefaultAsync();
    }

    private static string Since(DateTime? time) =>
        time is { } then ? ((long)Math.Ceiling((DateTime.UtcNow - then).TotalSeconds)).ToString(CultureInfo.InvariantCulture) : "0";
}
