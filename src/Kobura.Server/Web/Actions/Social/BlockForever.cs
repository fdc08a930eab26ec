using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>From now on the player hears nothing of another one. Field: player, an account's number. Reply: OK.</summary>
public sealed class BlockForever(Acquaintances acquaintances) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await acquaintances.Block(ask.Player, ask.Account()).ConfigureAwait(false);
        return Reply.Ok();
    }
}
