using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Complaints, and pictures that wait for approval. Field: "from", which may be missing:
/// number of complaints to skip. Reply: JSON list of <see cref="OpenReport"/>.
/// </summary>
[Allow(Who.Moderator)]
[ReadsOnly]
public sealed class GetReports(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await moderation.Open(
        ask.Player, ask.Optional("from").Length > 0 ? ask.Number("from", 0, int.MaxValue) : 0));
}
