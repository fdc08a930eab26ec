using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes one of the player's creations. Fields: "kind", "id". Reply: OK.</summary>
public sealed class DeleteCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.Delete(ask.Player, ask.Kind(), ask.CreationId());
        return Reply.Ok();
    }
}
