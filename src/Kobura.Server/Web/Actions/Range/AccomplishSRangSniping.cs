using System.Globalization;
using Kobura.Protocol;
using Kobura.Server.Data;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports a result at a spring target, or a broken wind-up mouse. Fields: "id", "scenario", "challenge_type", "destroyable_type"; "timeOfEvent",
/// the seconds from the first burst balloon to the last; "totalDistanceAverage" in metres; "totalScore". Reply: OK†message, which is empty unless a
/// challenge is done.
/// </summary>
public sealed class AccomplishSRangSniping(KoburaDb db, RangeJudge judge) : WebAction
{
    private const double LeastBalloonRoundSeconds = 2;

    public override async Task<string> Run(Ask ask)
    {
        if (!judge.AllowsReport(ask.Player.Id))
        {
            return Reply.Fail(TryAgain.Busy);
        }

        string kind = ask.Text("challenge_type");
        if (kind is not ("Sniping" or "SnipingRat"))
        {
            throw new Refusal("There is no such challenge");
        }

        var values = new Dictionary<string, double>
        {
            ["Score"] = ask.Number("totalScore", -1, RangeJudge.MostTargetPoints),
            ["Average"] = AccomplishSRangSnipingAnything.ReadMetres(ask, "totalDistanceAverage"),
        };
        if (double.TryParse(ask.Text("timeOfEvent"), CultureInfo.InvariantCulture, out double time) && time >= LeastBalloonRoundSeconds)
        {
            values["Time"] = time;
        }

        return await judge.Judge(db, ask.Player, ask.Text("scenario"), kind, ask.Text("destroyable_type"), values);
    }
}
