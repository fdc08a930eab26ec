using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>A player's page. Field: player, an account's number. Reply: JSON of a <see cref="PlayerProfile"/>.</summary>
[ReadsOnly]
public sealed class GetWallboard(KoburaDb db, ListedPlayers players) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long id = ask.Account();
        var listed = await players.Of(ask.Player.Id, [id]).ConfigureAwait(false);
        return Reply.Record(new PlayerProfile
        {
            Player = listed.GetValueOrDefault(id) ?? throw new Refusal("There is no such player"),
            Since = await db.Players.Where(p => p.Id == id).Select(static p => p.Created).SingleAsync().ConfigureAwait(false),
        });
    }
}
