using Kobura.Protocol.SmallAvatars;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>A page of this week's leaderboard for beaten waves. Fields: "limit"; "page", from 0. Reply: JSON of a <see cref="WeekBoard"/>.</summary>
[ReadsOnly]
public sealed class ReadWeeklyHighScore(Waves waves) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await waves.Board(ask.Player, ask.Number("page", 0, 1_000_000), ask.Number("limit", 1, 150)));
}
