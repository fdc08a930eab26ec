using Kobura.Server.Data;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports that the last thing of a group is broken. Fields: scenario, challenge_type, destroyable_type. A challenge is done if the
/// player's own shots have broken as many things as it asks for. Reply: OK†message. The message is empty unless a challenge is done.
/// </summary>
public sealed class AccomplishSRangeQuest(KoburaDb db, RangeJudge judge) : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        string thing = ask.Text("destroyable_type");
        return judge.Judge(
            db, ask.Player, ask.Text("scenario"), ask.Text("challenge_type"), thing,
            new Dictionary<string, double> { ["All"] = judge.TakeBroken(ask.Player.Id, thing) });
    }
}
