using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Field: id. Reply: OK.</summary>
public sealed class DeleteCustomization(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        db.Outfits.Remove(await db.OwnOutfit(ask).ConfigureAwait(false));
        return Reply.Ok();
    }
}
