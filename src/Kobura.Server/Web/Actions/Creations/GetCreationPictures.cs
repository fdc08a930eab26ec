using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>All pictures of a creation. Fields: "kind", "id". Reply: OK†Base64 of each picture, the newest first.</summary>
[ReadsOnly]
public sealed class GetCreationPictures(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(await creations.Pictures(ask.Player, ask.Kind(), ask.CreationId()));
}
