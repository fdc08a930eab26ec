using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports a room in the player's lobby. If a moderator reports it, its host is banned from all rooms for a day. Field: "room_name". Reply: OK; for
/// moderators OK†number of the host.
/// </summary>
[Large]
[ReadsOnly]
public sealed class BlockOriginCreator(KoburaDb db, Moderation moderation, Connections connections, IRooms rooms, Changes changes, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string? lobby = connections.LobbyNameOf(ask.Player.Id);
        string room = ask.Text("room_name");

        // Open rooms are checked first, since the database may still name a former host.
        var (creator, title) = rooms.Opened(lobby, room) ?? (await RoomName.LastHostOf(db, lobby, room), "");
        if (!ask.Player.IsModerator && creator == 0)
        {
            // An unknown room gets the same answer as an existing one, so that nobody can guess hidden names.
            Moderation.CheckMayReport(rates, ask.Player);
            return Reply.Ok();
        }

        if (!ask.Player.IsModerator)
        {
            await moderation.Report(ask.Player, creator, ReportKind.Room, title);
            return Reply.Ok();
        }

        return await changes.Make(ask.Player.Id, async () =>
        {
            await moderation.BanHostForDay(creator);
            return Reply.Ok(creator.ToString(CultureInfo.InvariantCulture));
        });
    }
}
