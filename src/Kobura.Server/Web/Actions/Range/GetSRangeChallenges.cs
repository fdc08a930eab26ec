/*
 * Lists either the done or the open challenges, never both in one reply. Run reads the filters,
 * compares the fixed catalogue with the numbers the player owns, and then cuts one page out of the
 * matches.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the challenges of the paint range. Fields: "page" (from 1), "showOnlyAccomplished" ("0" or "1"), "dropdownScenario",
/// "dropdownChallengeType", "dropdownChallengeTypeDetail", "dropdownDestroyableType" ("Any" for all). Challenges that the player hasn't done yet are
/// listed for today's scenario only.
/// </summary>
[ReadsOnly]
public sealed class GetSRangeChallenges(KoburaDb db, TimeProvider clock) : WebAction
{
    public const int PageSize = 10;

    public override async Task<string> Run(Ask ask)
    {
        var now = clock.GetUtcNow().UtcDateTime;
        bool isDone = ask.Text("showOnlyAccomplished") == "1";
        string today = RangeChallenge.ScenarioOf(now);
        // For open challenges the scenario field is ignored and today's scenario used instead.
        string scenario = isDone ? Filter("dropdownScenario") : today;
        var (kind, counts, thing) = (Filter("dropdownChallengeType"), Filter("dropdownChallengeTypeDetail"), Filter("dropdownDestroyableType"));
        var done = await db.Owned(ask.Player.Id, RangeChallenge.PossessionKind);
        // Comparing with isDone lets one condition serve both lists: it keeps owned numbers when
        // true and the others when false.
        RangeChallenge[] all =
        [
            .. RangeChallenge.All.Where(c => done.Contains(Text(c.Number)) == isDone && Fits(scenario, c.Scenario)
                && Fits(kind, c.Kind) && Fits(counts, c.ValueName) && Fits(thing, c.Thing)),
        ];
        var left = now.Date.AddDays(1) - now;
        // The total counts all matches, not just this page. Page 3 skips 20 and shows matches 21
        // to 30; a page past the end gives an empty list with the same total.
        return Reply.Record(new
        {
            nextScenarioIn = $"New shelves in {(int)left.TotalHours} hours {left.Minutes} minutes",
            currentScenario = today,
            total = all.Length,
            jsonSRangeChallenges = all.Skip((ask.Number("page", 1, 1000) - 1) * PageSize).Take(PageSize).Select(static c => new
            {
                id = c.Number,
                challenge_name = c.Name,
                challenge_description = c.Text,
                difficulty = c.Difficulty,
                experience_reward = Text(c.Reward),
                scenario = c.Scenario,
                destroyable_type = c.Thing,
            }),
        });

        // A missing or empty field counts as "Any", which Fits accepts for each value.
        string Filter(string field) => ask.Optional(field) is { Length: > 0 } wanted ? wanted : "Any";
    }

    private static bool Fits(string wanted, string value) => wanted == "Any" || wanted == value;

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
