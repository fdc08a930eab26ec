using System.Globalization;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's own picture. Reply: OK†Base64 of the picture†an empty field†number of the frame, or EMPTY.</summary>
[ReadsOnly]
public sealed class GetMyAvatar2(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var avatar = await db.Avatars.AsNoTracking().SingleOrDefaultAsync(a => a.PlayerId == ask.Player.Id);
        return avatar is null ? "EMPTY" : Reply.Ok(avatar.Picture, "", avatar.Frame.ToString(CultureInfo.InvariantCulture));
    }
}
