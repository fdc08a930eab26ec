using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>Votes for a look, once a day. Fields: "fashionID", "outfitID". Reply: OK, or TIMEOUT†message.</summary>
[Once]
public sealed class VoteForFashion(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) => await contests.Vote(ask.Player, ask.Edition, ask.Contest(), ask.ContestLookId())
        ? Reply.Ok()
        : Reply.Fields("TIMEOUT", "You can vote again tomorrow");
}
