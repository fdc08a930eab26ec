using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells the moderators that something is wrong with it. Fields: kind, id. Reply: OK.</summary>
public sealed class ReportCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.Report(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false);
        return Reply.Ok();
    }
}
