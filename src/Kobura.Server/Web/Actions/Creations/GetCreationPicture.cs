using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Fields: kind, id. Reply: OK†Base64 of the picture.</summary>
[ReadsOnly]
public sealed class GetCreationPicture(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        return Reply.Ok(await creations.Picture(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false));
    }
}
