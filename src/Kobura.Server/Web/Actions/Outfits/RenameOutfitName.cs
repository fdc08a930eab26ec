/*
 * Renames one of the player's stored outfits through CreationStore, and replies with the new name
 * only once that call has finished.
 */
using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>Fields: id, newName. Reply: OK†message.</summary>
public sealed class RenameOutfitName(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.CreationName("newName");
        await creations.Rename(ask.Player, OutfitKind.Rule, ask.CreationId(), name).ConfigureAwait(false);
        return Reply.Ok("Renamed to " + name);
    }
}
