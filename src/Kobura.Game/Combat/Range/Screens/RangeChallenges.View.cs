/*
 * Builds the window of range challenges: two tabs, a row of filters and a paged list of cards.
 * Tabs and filters write into _choice and then restart the list, which asks for its pages again.
 * When a page arrives, the texts and the scenario filter are set from _answer. ShowScenario keeps
 * the first filter in step with the tab, so it runs after each change of tab, filters or answer.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed partial class RangeChallenges
{
    /// <summary>
    /// Picture and card padding together have to fit into the row height of 96 that Build gives the
    /// list; 72 leaves 24 for both edges.
    /// </summary>
    private const float PictureWidth = 96f, PictureHeight = 72f;

    /// <summary>
    /// First entry of each filter, in the order of _choice.Values: entry i belongs to list i, so a
    /// further list of values needs a further text here.
    /// </summary>
    private static readonly string[] Unfiltered = ["All scenarios", "All kinds", "All goals", "All targets"];

    private readonly Tabs _tabs = new(["To do", "Done"]) { Name = "range-tabs" };
    private readonly Label _when = new("", Roles.Caption) { Name = "next-shelves", Wrap = false };
    private readonly Row _filters = new() { Gap = 8f };
    private PagedList<RangeChallenge> _list = null!;

    protected override Widget Build()
    {
        _list = new(this, PageSize, Ask, Card, static () => new BlankState(
            "trophy", "Nothing here yet", "Shoot at the shelves, and see what happens."), "The challenges can't be reached.")
        {
            Grow = 1f,
            PageArrived = () =>
            {
                // Both texts depend on the answer that came with the page, so the scenario is
                // looked up again too, in case it is another one now.
                _when.Text = _answer.nextScenarioIn;
                ShowScenario();
            },
        };
        (_list.List.Name, _list.List.RowHeight) = ("range-list", 96f);
        _tabs.Changed = tab =>
        {
            // Set before the two calls below, as ShowScenario reads it and the restarted list has
            // to ask for the new tab.
            _choice.IsDone = tab == 1;
            ShowScenario();
            _list.Restart();
        };
        return new Frame("Challenges", Close)
        {
            Width = 760f,
            Height = 600f,
            Body =
            {
                Children =
                {
                    new Column
                    {
                        Gap = 10f, Grow = 1f, Children = { new Row { Gap = 16f, Across = Align.Center, Children = { _tabs, _when } }, _filters, _list },
                    },
                },
            },
        };
    }

    private void ShowFilters()
    {
        // Index 0 is the unfiltered entry, so value n of a list has index n + 1, and _choice keeps
        // the index in that form. With the values "A" and "B", choosing "B" stores 2.
        _filters.Children.Set(_choice.Values.Select((values, i) => new DropDown([Unfiltered[i], .. values.Select(Shown)], _choice[i], chosen =>
        {
            _choice[i] = chosen;
            _list.Restart();
        })
        { Name = $"filter-{i + 1}", Grow = 1f }));
        ShowScenario();
    }

    // The tab "To do" lists only challenges of today's scenario.
    private void ShowScenario()
    {
        // The row is empty until ShowFilters has run; a tab changed or a page arrived before that
        // has nothing to set.
        if (_filters.Children.FirstOrDefault() is DropDown scenario)
        {
            scenario.Enabled = _choice.IsDone;
            // Under "To do" the filter is locked and shows today's scenario, while _choice[0]
            // keeps what the player chose for "Done" and is shown again there. IndexOf counts
            // without the unfiltered entry, hence + 1: the second scenario gives 2, and one that
            // is not in the list gives -1 + 1 = 0, "All scenarios".
            scenario.SetSilently(_choice.IsDone ? _choice[0] : Array.IndexOf(_choice.Values[0], _answer.currentScenario) + 1);
        }
    }

    private static Panel Card(RangeChallenge it) => new()
    {
        Name = $"challenge-{it.id}",
        Role = Roles.Item,
        Padding = new Edges(12f, 8f),
        Children =
        {
            new Row
            {
                Gap = 14f,
                Across = Align.Center,
                Children =
                {
                    Picture(it.destroyable_type),
                    new Column
                    {
                        Grow = 1f,
                        Children =
                        {
                            new Row
                            {
                                Gap = 6f,
                                Children =
                                {
                                    new Label($"{it.id.ToString(CultureInfo.InvariantCulture)}.") { Bold = true, Verbatim = true, Wrap = false },
                                    new Label(it.challenge_name) { Bold = true, Wrap = false },
                                },
                            },
                            new Label(it.challenge_description) { MostLines = 2 },
                            new Row
                            {
                                Gap = 14f,
                                Children =
                                {
                                    new Label(it.difficulty, Roles.Caption) { Wrap = false },
                                    new Label($"Scenario: {it.scenario}", Roles.Caption) { Wrap = false },
                                },
                            },
                        },
                    },
                    new Row
                    {
                        Gap = 6f,
                        Across = Align.Center,
                        Children = { new Icon("heart", 16f), new Label(it.experience_reward) { Bold = true, Verbatim = true, Wrap = false } },
                    },
                },
            },
        },
    };

    /// <summary>
    /// The rat gets an icon on a panel of the same size as the photographs, so the texts of the
    /// cards begin at the same place.
    /// </summary>
    private static Widget Picture(string thing) => thing == "ZOMBIE_RAT"
        ? new Panel { Role = Roles.Hud, Width = PictureWidth, Height = PictureHeight, Children = { new Icon("paw", 40f) { Anchor = Anchor.Center } } }
        : new Image(TargetPictures.Of(thing)) { Width = PictureWidth, Height = PictureHeight, Fit = Fit.Cover, Radius = 10f };

    /// <summary>
    /// Changes only what is read on screen: the filters work by index, so these texts can be
    /// reworded freely. Any value of one character counts as a scenario, "B" becoming "Scenario:
    /// B", and what no case names goes to TargetNames.
    /// </summary>
    private static string Shown(string value) => value switch
    {
        "Search_and_Destroy_Everything" => "Break all",
        "Search_and_Kill_Everything" => "Stop all",
        "SnipingAnything" => "Far hits",
        "SnipingRat" => "Mice",
        "Sniping" => "Spring targets",
        "All" => "Whole shelves",
        { Length: 1 } => $"Scenario: {value}",
        _ => TargetNames.Of(value),
    };
}
