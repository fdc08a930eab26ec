using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The filters for challenges of the paint range. Reply: scenarios#kinds#counted values#things, each with daggers between the entries.
/// </summary>
[ReadsOnly]
public sealed class GetSRangeFilters : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(
        string.Join('#', new Func<RangeChallenge, string>[] { static c => c.Scenario, static c => c.Kind, static c => c.ValueName, static c => c.Thing }
            .Select(static by => Reply.Fields(RangeChallenge.All.Select(by).Where(static v => v != "Any").Distinct()))));
}
