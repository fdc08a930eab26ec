using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's own picture. Reply: OK†Base64 of the picture, or EMPTY.</summary>
[ReadsOnly]
public sealed class GetMyAvatar2(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string? picture = await db.Avatars.Where(a => a.PlayerId == ask.Player.Id).Select(static a => a.Picture).SingleOrDefaultAsync().ConfigureAwait(false);
        return string.IsNullOrEmpty(picture) ? "EMPTY" : Reply.Ok(picture);
    }
}
