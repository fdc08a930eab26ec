using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Finds players by a part of the name. Names that begin with it come first. Field: "name". Reply: JSON list of <see cref="Protocol.Social.ListedPlayer"/>.
/// </summary>
[ReadsOnly]
public sealed class SearchUserName(KoburaDb db, ListedPlayers players) : WebAction
{
    private const int MostFoundPlayers = 30;

    public override async Task<string> Run(Ask ask)
    {
        string text = Names.Key(ask.Text("name").Trim()), read = Names.LookalikeKey(text);
        if (text.Length == 0)
        {
            return "[]";
        }

        var found = await db.RealPlayers.Where(p => p.Id != ask.Player.Id
                && (p.NameKey.Contains(text) || (read != "" && p.NameRead.Contains(read))))
            .OrderByDescending(p => p.NameKey.StartsWith(text)).ThenByDescending(p => p.NameKey.Contains(text)).ThenBy(static p => p.NameKey)
            .Take(MostFoundPlayers).Select(static p => p.Id).ToListAsync();
        var listed = await players.Of(ask.Player.Id, found, namesBlocked: true);
        return Reply.Record(found.Where(listed.ContainsKey).Select(id => listed[id]));
    }
}
