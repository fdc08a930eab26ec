using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Likes a creation, or takes the like back. Fields: "kind", "id". Reply: OK†1 or 0.</summary>
public sealed class LikeCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(await creations.ToggleLike(ask.Player, ask.Kind(), ask.CreationId()) ? "1" : "0");
}
