using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells the moderators that something is wrong with it. Fields: kind, id. Reply: OK.</summary>
public sealed class ReportCreation(CreationStore creations, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Moderation.CheckPace(rates, ask.Player);
        await creations.Report(ask.Player, ask.Kind(), ask.CreationId());
        return Reply.Ok();
    }
}
