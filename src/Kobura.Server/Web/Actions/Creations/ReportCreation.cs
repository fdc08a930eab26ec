using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Reports a creation to the moderators. Fields: "kind", "id". Reply: OK.</summary>
public sealed class ReportCreation(CreationStore creations, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Moderation.CheckMayReport(rates, ask.Player);
        await creations.Report(ask.Player, ask.Kind(), ask.CreationId());
        return Reply.Ok();
    }
}
