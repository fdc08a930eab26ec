/*
 * Limits how often a player can report each event in a minute, then adds to that player's counter
 * under the action's name.
 */
using Kobura.Protocol;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Counts an event of the player. The table "counters" lists the actions for this. Reply: OK.</summary>
[Answers(ListedIn = "counters")]
[ReadsOnly]
public sealed class CountEvent(KoburaDb db, ChangeGate gate, RateLimits rates) : WebAction
{
    /// <summary>
    /// AnswersAttribute takes the action names from the same table, so each name answered has a
    /// limit here.
    /// </summary>
    private static readonly Dictionary<string, int> MostPerMinute =
        TextTable.Read("counters", "server").Rows.ToDictionary(static row => row[0], static row => row.Number(1));

    public override async Task<string> Run(Ask ask)
    {
        int most = MostPerMinute[ask.Func];
        if (!rates.Allows($"{ask.Func} {ask.Player.Id}", most, most, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(TryAgain.Busy);
        }

        // Held until the method returns, so the count happens inside the gate.
        using var entered = await gate.Enter();
        await db.Count(ask.Player.Id, ask.Func);
        return Reply.Ok();
    }
}
