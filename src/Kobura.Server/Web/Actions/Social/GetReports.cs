using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>What players complain about. Reply: JSON list of <see cref="OpenReport"/>.</summary>
[Allow(Who.Moderator)]
[ReadsOnly]
public sealed class GetReports(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await moderation.Open(ask.Player).ConfigureAwait(false));
}
