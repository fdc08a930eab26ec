using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A creation's picture. Fields: "kind", "id"; "known", "0" if the game asks without a click of the player, otherwise empty. Reply: OK†Base64.
/// </summary>
[ReadsOnly]
public sealed class GetCreationPicture(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool isOnPurpose = ask.Optional("known").Length == 0;
        return Reply.Ok(await creations.Picture(ask.Player, ask.Kind(), ask.CreationId(), isOnPurpose));
    }
}
