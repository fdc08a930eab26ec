using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The open fashion contest, the next one and the last finished ones. Reply: JSON list of <see cref="Protocol.Social.ListedContest"/>.
/// </summary>
[ReadsOnly]
public sealed class GetAllFashionContest(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await contests.List(ask.Player.Id));
}
