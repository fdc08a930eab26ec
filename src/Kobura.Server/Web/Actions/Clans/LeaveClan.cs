using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Removes a player from a clan, or a request to join it. Only the president can remove others. Field: "player", the account that leaves. Reply: OK.
/// </summary>
public sealed class LeaveClan(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await clans.Leave(ask.Player, ask.Account());
        return Reply.Ok();
    }
}
