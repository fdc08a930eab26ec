using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The picture that a player shows in lists. Field: player, an account's number. Reply: OK†Base64 of a JPEG or PNG.</summary>
[ReadsOnly]
public sealed class GetPlayerPicture(KoburaDb db, ListedPlayers players) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long id = ask.Account();
        string? picture = await db.Avatars.Where(a => a.PlayerId == id && a.Picture != "").Select(static a => a.Picture).SingleOrDefaultAsync().ConfigureAwait(false);
        return picture is null || (!ask.Player.IsModerator && (await players.WithoutPicture(ask.Player.Id, [id]).ConfigureAwait(false)).Count > 0)
            ? throw new Refusal("There is no picture")
            : Reply.Ok(picture);
    }
}
