using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>A code with which friends can open one of the player's creations. Fields: "kind", "id". Reply: OK†the code, such as ABC-DEF.</summary>
public sealed class GetCreationCode(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Chat.CheckMayWrite(ask.Player);
        return Reply.Ok(SharingCode.Show(await creations.CodeOf(ask.Player, ask.Kind(), ask.CreationId())));
    }
}
