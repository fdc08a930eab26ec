using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>From now on nobody reads on the player's page what they were called before. Reply: OK.</summary>
public sealed class ForgetOldNames(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await db.Set<OldName>().Where(n => n.PlayerId == ask.Player.Id).ExecuteDeleteAsync().ConfigureAwait(false);
        return Reply.Ok();
    }
}
