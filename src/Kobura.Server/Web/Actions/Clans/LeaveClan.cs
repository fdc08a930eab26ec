using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>Leaves the clan. The president can also put out other members. Field: player, the account that leaves. Reply: OK.</summary>
public sealed class LeaveClan(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await clans.Leave(ask.Player, ask.Account());
        return Reply.Ok();
    }
}
