using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells the moderators about a player. Fields: player, an account's number; kind, a number of <see cref="ReportKind"/>. Reply: OK.</summary>
public sealed class FlagUsername(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await moderation.Report(ask.Player, ask.Account(), (ReportKind)ask.Number("kind", 0, (int)ReportKind.Clan)).ConfigureAwait(false);
        return Reply.Ok();
    }
}
