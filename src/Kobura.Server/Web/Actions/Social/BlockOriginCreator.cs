using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Tells the moderators about a room. If it is one of them who does, the player who opened it meets nobody for a day. Field:
/// room_name. Reply: OK, and the number of that player if it was so.
/// </summary>
public sealed class BlockOriginCreator(KoburaDb db, Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("room_name");
        long creator = await db.RoomNames.Where(r => r.Name == name).OrderByDescending(static r => r.Given)
            .Select(static r => r.PlayerId).FirstOrDefaultAsync().ConfigureAwait(false);
        if (!ask.Player.IsModerator)
        {
            await moderation.Report(ask.Player, creator, ReportKind.Room).ConfigureAwait(false);
            return Reply.Ok();
        }

        await moderation.BlockHost(creator).ConfigureAwait(false);
        return Reply.Ok(creator.ToString(CultureInfo.InvariantCulture));
    }
}
