using Kobura.Server.Data;
using Kobura.Server.Rooms;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets what others learn of the player. Fields: shows_room, shows_play, each 1 or 0. Reply: OK.</summary>
public sealed class UpdatePrivacy(Connections connections, Changes changes) : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        (ask.Player.HidesRoom, ask.Player.ShowsPlay) = (ask.Number("shows_room", 0, 1) == 0, ask.Number("shows_play", 0, 1) == 1);
        changes.WhenSaved(() => connections.Renew(ask.Player));
        return Task.FromResult(Reply.Ok());
    }
}
