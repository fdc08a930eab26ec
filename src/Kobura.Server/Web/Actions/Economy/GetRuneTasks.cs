using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>The tasks of the edition's runes and how far the player is. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetRuneTasks(KoburaDb db, RuneProgress progress) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var owned = await db.Owned(ask.Player.Id, RuneTask.PossessionKind(ask.Edition));
        var measure = await progress.AmountsOf(ask.Player);
        return Reply.Record(new
        {
            tasks = RuneTask.Of(ask.Edition)
                .Select(t => new { t.Number, t.Code, t.Text, t.Amount, Done = Math.Min(t.Amount, measure(t.Measure)), IsOwned = owned.Contains(t.Key) }),
        });
    }
}
