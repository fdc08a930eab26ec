using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>A page of all clans. Fields: "limit"; "page", from 0. Reply: JSON of a <see cref="Protocol.Social.ClanPage"/>.</summary>
[ReadsOnly]
public sealed class RetrieveClans(ClanList clans) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await clans.Of(ask.Player.Id, ask.Edition, ask.Number("page", 0, 1_000_000), ask.Number("limit", 1, 100)));
}
