/*
 * Lists the paint range's challenges in a dialog, narrowed by the player's filters. OnBuilt takes
 * over the RangeChoice held by RangeShelves, so the filters outlast the dialog, and then restarts
 * the list. Ask serves a page and also fetches the filter values as long as there are none.
 * AskForPage sends the request and keeps the latest readable answer.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

[Screen("range-challenges")]
public sealed partial class RangeChallenges : Screen
{
    private const int PageSize = 10;

    /// <summary>
    /// There is a button only in a world with RangeShelves; the edition decides which of the two
    /// dialogs it opens.
    /// </summary>
    [Listed(Order = 20)]
    private static readonly ClockButton Door = new("range-challenges", static world => world.First<RangeShelves>() is null ? null
        : new("trophy", EditionHas.PaintFights ? PuppetChallenges.Title : "Challenges"), static world =>
    {
        if (EditionHas.PaintFights)
        {
            world.Interface.Open<PuppetChallenges>();
        }
        else
        {
            world.Interface.Open<RangeChallenges>();
        }
    });

    // Written by a background thread, and read by the game's thread.
    private volatile RangeChallengePage _answer = new();

    private RangeChoice _choice = new();

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt()
    {
        _choice = World.First<RangeShelves>()?.Choice ?? _choice;
        _tabs.SetSilently(_choice.IsDone ? 1 : 0);
        ShowFilters();
        _list.Restart();
    }

    private Task<Page<RangeChallenge>?> Ask(int page)
    {
        if (_choice.Values.Count == 0)
        {
            WebApi.Ask(this, "getSRangeFilters", [], reply =>
            {
                // The count is checked again, because another reply may have filled the values
                // meanwhile. The text "a†b#c##d" gives the four filters [a, b], [c], [] and [d];
                // any other number of groups is ignored.
                if (reply.Text.Split('#') is { Length: 4 } groups && _choice.Values.Count == 0)
                {
                    _choice.Values = [.. groups.Select(static g => g.Split('†', StringSplitOptions.RemoveEmptyEntries))];
                    ShowFilters();
                }
            });
        }

        return AskForPage(page);
    }

    private async Task<Page<RangeChallenge>?> AskForPage(int page)
    {
        // Pages count from 0 here and from 1 in the request. The parameters are built before the
        // wait, so they hold the choice as it was when the page was asked for.
        var reply = await WebApi.Ask("getSRangeChallenges",
        [
            new("page", (page + 1).ToString(CultureInfo.InvariantCulture)),
            new("showOnlyAccomplished", _choice.IsDone ? "1" : "0"),
            new("dropdownScenario", _choice.Text(0)),
            new("dropdownChallengeType", _choice.Text(1)),
            new("dropdownChallengeTypeDetail", _choice.Text(2)),
            new("dropdownDestroyableType", _choice.Text(3)),
        ]).ConfigureAwait(false);
        // An unreadable reply gives null and leaves the previous _answer in place.
        if (Records.TryFromJson<RangeChallengePage>(reply.Text) is not { } got)
        {
            return null;
        }

        _answer = got;
        return new(got.jsonSRangeChallenges, got.total);
    }
}
