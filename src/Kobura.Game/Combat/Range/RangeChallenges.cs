using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>The challenges of the paint range: those of today, and those that the player has done.</summary>
[Screen("range-challenges")]
public sealed partial class RangeChallenges : Screen
{
    private const int PageSize = 10;
    private const string Any = "Any";

    [Listed(Order = 20)]
    private static readonly ClockButton Door = new("range-challenges", static world => world.First<RangeShelves>() is null ? null : new("trophy", "Challenges"), static world =>
    {
        if (AllStaticMemberVariable.BUILD_QEV)
        {
            world.Interface.Open<PuppetChallenges>();
        }
        else
        {
            world.Interface.Open<RangeChallenges>();
        }
    });

    private readonly string[] _chosen = [Any, Any, Any, Any];

    // Written beside the game's own thread, where the answer is read.
    private volatile string _next = "";

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt() => _list.Restart();

    /// <summary>Asks for the filters too, as long as they aren't there.</summary>
    private Task<Page<RangeChallenge>?> Ask(int page)
    {
        if (_filters.Children.Count == 0)
        {
            WebApi.Ask(this, "getSRangeFilters", [], reply =>
            {
                if (reply.Text.Length > 0 && _filters.Children.Count == 0)
                {
                    FillFilters(reply.Text.Split('#'));
                }
            });
        }

        return AskForPage(page);
    }

    private async Task<Page<RangeChallenge>?> AskForPage(int page)
    {
        var reply = await WebApi.Ask("getSRangeChallenges",
        [
            new("page", (page + 1).ToString(CultureInfo.InvariantCulture)),
            new("showOnlyAccomplished", _tabs.Index == 1 ? "1" : "0"),
            new("preSelectedScenarioCantChoose", AllStaticMemberVariable.basicUser?.SCENARIO ?? "A"),
            new("dropdownScenario", _chosen[0]),
            new("dropdownChallengeType", _chosen[1]),
            new("dropdownChallengeTypeDetail", _chosen[2]),
            new("dropdownDestroyableType", _chosen[3]),
        ]).ConfigureAwait(false);
        if (Records.TryFromJson<RangeChallengePage>(reply.Text) is not { } got)
        {
            return null;
        }

        _next = got.nextScenarioIn;
        return new(got.jsonSRangeChallenges, got.total);
    }

    private void Choose(int filter, string value)
    {
        _chosen[filter] = value;
        _list.Restart();
    }
}
