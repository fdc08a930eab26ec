using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>Accepts a player's request to join the clan. Only its president can do this. Field: "player". Reply: OK.</summary>
public sealed class ApproveMembership(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await clans.Approve(ask.Player, ask.Account());
        return Reply.Ok();
    }
}
