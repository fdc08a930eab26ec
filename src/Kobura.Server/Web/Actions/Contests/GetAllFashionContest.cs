using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>The fashion contests that can be seen. Reply: JSON list of <see cref="Protocol.Social.ListedContest"/>.</summary>
[ReadsOnly]
public sealed class GetAllFashionContest(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await contests.List(ask.Player.Id));
}
