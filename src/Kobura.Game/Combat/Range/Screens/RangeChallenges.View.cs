using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed partial class RangeChallenges
{
    private const float PictureWidth = 96f, PictureHeight = 72f;

    /// <summary>What the filters say while they let all through.</summary>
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
            Came = () => _when.Text = _next,
        };
        (_list.List.Name, _list.List.RowHeight) = ("range-list", 96f);
        _tabs.Changed = _ =>
        {
            AllowScenario();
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

    private void FillFilters(string[] groups)
    {
        for (int i = 0; i < Math.Min(groups.Length, _chosen.Length); i++)
        {
            int filter = i;
            string[] values = [Any, .. groups[i].Split('†', StringSplitOptions.RemoveEmptyEntries)];
            _filters.Children.Add(new DropDown([Unfiltered[i], .. values.Skip(1).Select(Shown)], 0, chosen => Choose(filter, values[chosen])) { Grow = 1f });
        }

        AllowScenario();
    }

    /// <summary>The scenario can be chosen of what is done alone: today's is what stands there.</summary>
    private void AllowScenario()
    {
        if (_filters.Children.FirstOrDefault() is { } scenario)
        {
            scenario.Enabled = _tabs.Index == 1;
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

    /// <summary>Mice never stand still for a picture.</summary>
    private static Widget Picture(string thing) => thing == "ZOMBIE_RAT"
        ? new Panel { Role = Roles.Hud, Width = PictureWidth, Height = PictureHeight, Children = { new Icon("paw", 40f) { Anchor = Anchor.Center } } }
        : new Image(TargetPictures.Of(thing)) { Width = PictureWidth, Height = PictureHeight, Fit = Fit.Cover, Radius = 10f };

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
