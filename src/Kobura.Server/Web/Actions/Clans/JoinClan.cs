using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Asks to join a clan, which costs loyalty points. Field: "clan_abbreviation". Reply: OK†message, or a status word with its message.
/// </summary>
public sealed class JoinClan(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        (await clans.RequestToJoin(ask.Player, ask.Text("clan_abbreviation").Trim())).ToReply(ask.Player, "The president has got your request");
}
