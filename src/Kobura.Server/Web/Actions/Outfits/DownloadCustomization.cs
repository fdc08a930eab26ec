using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Field: id. Reply: OK†the outfit's record as it was sent.</summary>
[ReadsOnly]
public sealed class DownloadCustomization(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok((await db.OwnOutfit(ask).ConfigureAwait(false)).Equipment);
}
