/*
 * Keeps one row for each room name and player, so a repeated report only renews its time.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Remembers who named a room, for moderators. Field: room_name. Reply: OK.</summary>
[Answers("insertRoomName", "insertRoomRename")]
public sealed class InsertRoomName(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("room_name");
        // FindAsync takes the key's parts in order: name, then player.
        var room = await db.RoomNames.FindAsync(name, ask.Player.Id).ConfigureAwait(false)
            ?? db.RoomNames.Add(new RoomName { Name = name, PlayerId = ask.Player.Id }).Entity;
        room.Given = DateTime.UtcNow;
        return Reply.Ok();
    }
}
