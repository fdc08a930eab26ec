using Kobura.Server.Creations;
using Kobura.Server.Pacing;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells the moderators that something is wrong with it. Fields: kind, id. Reply: OK.</summary>
public sealed class ReportCreation(CreationStore creations, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Moderation.CheckPace(pace, ask.Player);
        await creations.Report(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false);
        return Reply.Ok();
    }
}
