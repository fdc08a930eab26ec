using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>A page of the edition's leaderboard. Fields: "limit"; "page", from 0. Reply: JSON of a <see cref="LeaderPage"/>.</summary>
[Answers("readHighScore", "readHighScoreAI")]
[ReadsOnly]
public sealed class ReadHighScore(Leaders leaders) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await leaders.Of(ask.Player.Id, ask.Edition, ask.Number("page", 0, 1_000_000), ask.Number("limit", 1, 300)));
}
