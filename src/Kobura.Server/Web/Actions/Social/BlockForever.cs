using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Blocks another player and puts them out of the room that the player hosts. Moderators may stay. Field: "player", an account's number. Reply: OK.
/// </summary>
public sealed class BlockForever(Acquaintances acquaintances, Changes changes, Connections connections) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (host, guest) = (ask.Player.Id, ask.Account());
        await acquaintances.Block(ask.Player, guest);
        changes.WhenSaved(() => connections.BlockGuest(guest, host));
        return Reply.Ok();
    }
}
