using Kobura.Server.Social;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Founds a clan. Fields: "clan_name", "clan_abbreviation"; "clan_flag", from 1. Reply: OK†message, or a status word with its message.
/// </summary>
public sealed class CreateClan(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Chat.CheckMayWrite(ask.Player);
        return (await clans.FoundClan(ask.Player, ask.Text("clan_name").Trim(), ask.Text("clan_abbreviation").Trim(), ask.Number("clan_flag", 1, Flags.All.Count))).ToReply(ask.Player, "Clan has been created");
    }
}
