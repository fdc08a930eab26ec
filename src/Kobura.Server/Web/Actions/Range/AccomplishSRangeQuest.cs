using Kobura.Server.Data;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports that the last thing of a group is broken. Only things that the player has broken count for the challenge. Fields: "scenario",
/// "challenge_type", "destroyable_type". Reply: OK†message, which is empty unless a challenge is done.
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
