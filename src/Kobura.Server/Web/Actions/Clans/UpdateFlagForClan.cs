using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>The president chooses another flag. Field: "clan_flag", from 1. Reply: OK, or a status word with its message.</summary>
public sealed class UpdateFlagForClan(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask) => await clans.SetFlag(ask.Player, ask.Number("clan_flag", 1, Flags.All.Count))
        ? Reply.Ok()
        : Reply.Fields("YOU ARE NOT PRESIDENT OF THIS CLAN", "You are not president of this Clan");
}
