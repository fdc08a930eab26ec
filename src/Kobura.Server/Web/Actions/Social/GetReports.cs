using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What players complain about. Field: from, which may be missing: how many of the first to leave out. Reply: JSON list of <see cref="OpenReport"/>.
/// </summary>
[Allow(Who.Moderator)]
[ReadsOnly]
public sealed class GetReports(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await moderation.Open(
        ask.Player, ask.Optional("from").Length > 0 ? ask.Number("from", 0, int.MaxValue) : 0));
}
