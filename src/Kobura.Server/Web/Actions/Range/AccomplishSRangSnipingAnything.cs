using System.Globalization;
using Kobura.Protocol;
using Kobura.Server.Data;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Reports shots at the paint range. Fields: "scenario"; "destroyable_type", the thing that the last shot hit, or "missed"; "distanceLastHit" and
/// "totalDistanceAverage" in metres; "broken", the broken things with commas between; "obj_hit_history_0" to _9, the last hits and misses. Reply:
/// OK†message, which is empty unless a challenge is done.
/// </summary>
public sealed class AccomplishSRangSnipingAnything(KoburaDb db, RangeJudge judge) : WebAction
{
    private const int HitHistoryLength = 10;

    public override async Task<string> Run(Ask ask)
    {
        if (!judge.AllowsReport(ask.Player.Id))
        {
            return Reply.Fail(TryAgain.Busy);
        }

        judge.AddBroken(ask.Player.Id, ask.Optional("broken", 400).Split(',', StringSplitOptions.RemoveEmptyEntries));
        string thing = ask.Text("destroyable_type");
        double distance = ReadMetres(ask, "distanceLastHit");
        var values = new Dictionary<string, double> { ["Distance"] = thing == "missed" ? 0 : distance };

        if (Enumerable.Range(0, HitHistoryLength).All(i => ask.Optional($"obj_hit_history_{i}") is not ("" or "missed")))
        {
            values["Average"] = ReadMetres(ask, "totalDistanceAverage");
        }

        return await judge.Judge(db, ask.Player, ask.Text("scenario"), "SnipingAnything", thing, values);
    }

    internal static double ReadMetres(Ask ask, string field) =>
        double.TryParse(ask.Text(field), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double metres) && metres is >= 0 and <= RangeJudge.MostShotMetres
            ? metres
            : throw new Refusal($"The field {field} must be a number of metres");
}
