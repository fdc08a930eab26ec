using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Deletes one of several pictures of a creation. Only its maker and administrators can do this. Fields: "kind", "id"; "index", from 0 for the
/// newest. Reply: OK.
/// </summary>
public sealed class DeleteCreationPicture(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.DeletePicture(ask.Player, ask.Kind(), ask.CreationId(), ask.Number("index", 0, 9));
        return Reply.Ok();
    }
}
