using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Replaces a creation by a new version. The new version of a public creation waits for approval. Fields: "kind", "id", "data" (Base64); "picture"
/// (Base64) for kinds that have one. Reply: OK.
/// </summary>
[Large]
public sealed class UpdateCreation(CreationStore creations, Wording wording) : CreationAction(wording)
{
    protected override async Task<string> Run(Ask ask, CreationKind kind, string data, string picture)
    {
        await creations.Replace(ask.Player, kind, ask.CreationId(), data, picture);
        return Reply.Ok();
    }
}
