using System.Globalization;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Gives a rune to whoever has done its task. Field: rune, its code. Reply: OK†code†message, or NOT_ENOUGH†code†message with
/// what is left to do.
/// </summary>
public sealed class UnlockRune(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string code = ask.Text("rune");
        int number = RuneTasks.Number(code);
        string key = number.ToString(CultureInfo.InvariantCulture);
        if (await db.Owns(ask.Player.Id, Possession.Rune, key).ConfigureAwait(false))
        {
            return Reply.Fields("NOT_ENOUGH", code, "You have this rune already");
        }

        var task = RuneTasks.All[number - 1];
        long done = await Measure(ask.Player, task.Measure).ConfigureAwait(false);
        if (done < task.Amount)
        {
            return Reply.Fields("NOT_ENOUGH", code, $"{task.Text} ({done}/{task.Amount})");
        }

        db.Give(ask.Player.Id, Possession.Rune, key);
        return Reply.Ok(code, "is yours!");
    }

    private async Task<long> Measure(Player player, string measure) => measure switch
    {
        "days" => player.DaysPlayed,
        "streak" => player.PlayStreakRecord,
        "collected" => player.LoyaltyTotal,
        "wheels" => await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.Wheel).ConfigureAwait(false),
        "partners" => await db.PartnerActions.Where(a => a.PlayerId == player.Id).Select(static a => a.PartnerId).Distinct().CountAsync().ConfigureAwait(false),
        _ => await db.Counted(player.Id, measure).ConfigureAwait(false),
    };
}
