using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>Field: id. Reply: OK†the outfit's record as it was sent.</summary>
[ReadsOnly]
public sealed class DownloadCustomization(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await creations.Download(ask.Player, OutfitKind.Rule, ask.CreationId()).ConfigureAwait(false));
}
