using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Adds a creation to the player's favourites, or removes it. Fields: "kind", "id". Reply: OK†1 or 0.</summary>
public sealed class FavouriteCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        return Reply.Ok(await creations.ToggleFavourite(ask.Player, ask.Kind(), ask.CreationId()) ? "1" : "0");
    }
}
