/*
 * Deletes an outfit through CreationStore, which receives the player and the outfit rule together
 * with the requested id.
 */
using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>Field: id. Reply: OK.</summary>
public sealed class DeleteCustomization(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.Delete(ask.Player, OutfitKind.Rule, ask.CreationId()).ConfigureAwait(false);
        return Reply.Ok();
    }
}
