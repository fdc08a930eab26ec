using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The picture that a player shows in lists. Fields: "player", an account's number; "report", which may be missing: the number of a complaint, for
/// moderators who want to see the reported picture. Reply: OK†Base64 of a JPEG or PNG.
/// </summary>
[ReadsOnly]
public sealed class GetPlayerPicture(KoburaDb db, ListedPlayers players) : WebAction
{
    private const string None = "There is no picture";

    public override async Task<string> Run(Ask ask)
    {
        long id = ask.Account();
        if (ask.Player.IsModerator && ask.Optional("report") is { Length: > 0 })
        {
            long report = ask.Account("report");
            return Reply.Ok(await db.Set<ReportedPicture>().Where(p => p.ReportId == report).Select(static p => p.Picture).SingleOrDefaultAsync()
                ?? throw new Refusal(None));
        }

        var avatar = await db.Avatars.Where(a => a.PlayerId == id && a.Picture != "").Select(static a => new { a.Picture, a.Version }).SingleOrDefaultAsync();
        if (avatar is null || (!ask.Player.IsModerator && (await players.WithHiddenPicture(ask.Player.Id, [id])).Count > 0))
        {
            throw new Refusal(None);
        }

        return Reply.Ok(avatar.Picture);
    }
}
