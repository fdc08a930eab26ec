using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>Lets friends see something of the player's by a code. Fields: kind, id. Reply: OK†the code, such as ABC-DEF.</summary>
public sealed class GetCreationCode(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask) => ask.Player.MayChat
        ? Reply.Ok(SharingCode.Show(await creations.CodeOf(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false)))
        : throw new Refusal("You have been banned from Free Chat");
}
