using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Fields: kind, id. Reply: OK†the data as it was sent.</summary>
public sealed class DownloadCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        return Reply.Ok(await creations.Download(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false));
    }
}
