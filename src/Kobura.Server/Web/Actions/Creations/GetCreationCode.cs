using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Lets friends see something of the player's by a code. Fields: kind, id. Reply: OK†the code, such as ABC-DEF.</summary>
public sealed class GetCreationCode(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        Chat.CheckMayWrite(ask.Player);
        return Reply.Ok(SharingCode.Show(await creations.CodeOf(ask.Player, ask.Kind(), ask.CreationId())));
    }
}
