using Kobura.Server.Arena;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Reports a won fight. Field: "user_name_her", the loser. Reply: OK. The win only counts if both games report it.</summary>
public sealed class IncrementKillsPvP(KoburaDb db, Duels duels) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("user_name_her");
        if (await db.PlayerCalled(name) is { } loser
            && loser.Id != ask.Player.Id && duels.Report(ask.Player.Id, loser.Id, byLoser: false))
        {
            await db.Count(ask.Player.Id, IncrementDeathsPvP.WinCounter);
        }

        return Reply.Ok();
    }
}
