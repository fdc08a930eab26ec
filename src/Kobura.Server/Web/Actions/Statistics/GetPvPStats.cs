using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Reply: OK†a text with the player's wins and defeats against others.</summary>
[ReadsOnly]
public sealed class GetPvPStats(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(
        $"Won {await db.Counted(ask.Player.Id, "incrementKillsPvP").ConfigureAwait(false)}, "
        + $"lost {await db.Counted(ask.Player.Id, "incrementDeathsPvP").ConfigureAwait(false)}");
}
