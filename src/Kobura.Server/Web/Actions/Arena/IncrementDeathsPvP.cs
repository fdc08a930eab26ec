using Kobura.Protocol;
using Kobura.Server.Arena;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Reports a lost fight. Field: "user_name_her", the winner. Reply: OK. The win only counts if both games report it.</summary>
public sealed class IncrementDeathsPvP(KoburaDb db, Duels duels) : WebAction
{
    internal const string WinCounter = "incrementKillsPvP", DefeatCounter = "incrementDeathsPvP";

    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("user_name_her");
        if (!duels.TryRecordDefeat(ask.Player.Id))
        {
            // After a lost connection, a game reports several results at once. It repeats refused reports later.
            throw new Refusal(TryAgain.Busy);
        }

        await db.Count(ask.Player.Id, DefeatCounter);
        if (await db.PlayerCalled(name) is { } winner
            && winner.Id != ask.Player.Id && duels.Report(winner.Id, ask.Player.Id, byLoser: true))
        {
            await db.Count(winner.Id, WinCounter);
        }

        return Reply.Ok();
    }
}
