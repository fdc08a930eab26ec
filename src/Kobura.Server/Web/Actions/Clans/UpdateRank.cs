using Kobura.Protocol.Social;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>The president gives a member a rank. Fields: "player"; "new_rank", from 1. Reply: OK.</summary>
public sealed class UpdateRank(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await clans.SetRank(ask.Player, ask.Account(), ask.Number("new_rank", ClanRanks.President + 1, ClanRanks.Lowest));
        return Reply.Ok();
    }
}
