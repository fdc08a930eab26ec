using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What players say beside their names. Field: user_names, between daggers. Reply: JSON with the own line and one for each of
/// them who has any.
/// </summary>
[ReadsOnly]
public sealed class GetUserStatuses(KoburaDb db) : WebAction
{
    private const int Most = 200;

    public override async Task<string> Run(Ask ask)
    {
        string[] names = [.. ask.Text("user_names", Most * 32).Split(Reply.Separator).Take(Most).Select(Names.Key)];
        var players = await db.Players.AsNoTracking().Where(p => names.Contains(p.NameKey) && p.Status != "")
            .Select(static p => new { p.Name, p.Status }).ToListAsync().ConfigureAwait(false);
        return Reply.Record(new { own = ask.Player.Status, statuses = players });
    }
}
