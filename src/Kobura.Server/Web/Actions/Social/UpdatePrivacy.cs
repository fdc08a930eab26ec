using Kobura.Server.Data;
using Kobura.Server.Rooms;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets what others can see, and who may write. Fields: "shows_room", "shows_play", "strangers_write", each 1 or 0. Reply: OK.</summary>
public sealed class UpdatePrivacy(Connections connections, Changes changes) : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        (ask.Player.HidesRoom, ask.Player.ShowsPlay) = (ask.Number("shows_room", 0, 1) == 0, ask.Number("shows_play", 0, 1) == 1);
        ask.Player.OnlyFriendsWrite = ask.Number("strangers_write", 0, 1) == 0;
        changes.WhenSaved(() => connections.UpdateAccount(ask.Player));
        return Task.FromResult(Reply.Ok());
    }
}
