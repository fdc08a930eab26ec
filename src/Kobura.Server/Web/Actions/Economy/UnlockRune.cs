/*
 * Looks up the rune's task by code within the request's edition, and gives the rune when it isn't
 * owned yet and the measured progress reaches the task's amount.
 */
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives a rune for its finished task. Field: "rune", its code. Reply: OK†code†message, or NOT_ENOUGH†code†the reason.</summary>
public sealed class UnlockRune(KoburaDb db, RuneProgress progress) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string code = ask.Text("rune");
        var task = RuneTask.Of(ask.Edition).FirstOrDefault(t => t.Code == code) ?? throw new Refusal("There is no such rune");
        string kind = RuneTask.PossessionKind(ask.Edition);
        // Asked before progress is measured, so an owned rune gets its own reason and isn't given
        // again.
        if (await db.Owns(ask.Player.Id, kind, task.Key))
        {
            return Reply.Fields("NOT_ENOUGH", code, "You have this rune already");
        }

        var measure = await progress.AmountsOf(ask.Player);
        long done = measure(task.Measure);
        // Reaching the amount exactly is enough: for an amount of 10, 9 replies with (9/10) and 10
        // gives the rune.
        if (done < task.Amount)
        {
            return Reply.Fields("NOT_ENOUGH", code, $"{task.Text} ({done}/{task.Amount})");
        }

        db.Give(ask.Player.Id, kind, task.Key);
        return Reply.Ok(code, "The rune is yours!");
    }
}
