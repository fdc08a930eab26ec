using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A row of looks in a contest. Fields: "fashionID"; "pagination", the row's number from 0. Reply: JSON of a
/// <see cref="Protocol.Social.ContestRow"/>.
/// </summary>
[ReadsOnly]
public sealed class GetFashionGears(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await contests.Row(ask.Player, ask.Edition, ask.Contest(), ask.Number("pagination", 0, 1_000_000)));
}
