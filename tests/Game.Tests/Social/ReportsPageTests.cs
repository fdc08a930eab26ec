/*
 * Checks the moderators' report page by working it as a person would: a test puts canned answers
 * into Web.Replies, opens the page, clicks controls by name and lets world time pass. What the
 * page did is then read from the screens or from the requests recorded in Web.Requests. A reply
 * has to be in place before the click or Run that makes the page ask for it. xUnit creates this
 * class anew for each test, so no world or request list carries over.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class ReportsPageTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_double_click_passes_no_picture_that_nobody_has_looked_at()
    {
        OpenReport[] all = [.. Enumerable.Range(1, 3).Select(static i => new OpenReport
        {
            Kind = ReportKind.Picture, Picture = 2, About = new() { Id = i, Name = $"Ben{i}", Picture = 2 },
        })];
        var screens = _game.World.Interface;
        _game.Web.Replies["decideAboutPlayer"] = "OK";
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(all);
        screens.Open<ReportsPage>();
        _game.World.Run(1f);
        // The next list lacks Ben1, so Ben2 moves up to the place the pointer was left at.
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(all[1..]);
        screens.Click("nothing wrong Ben1 0");
        // The click passes player 1. A press 0.2 seconds later must add nothing, and one a further
        // second later passes player 2.
        foreach (var (pause, passed) in ((float, string[])[])[(0.2f, ["1"]), (1f, ["1", "2"])])
        {
            _game.World.Run(pause);
            screens.PressPointer();
            screens.ReleasePointer();
            Assert.Equal(passed, _game.Web.Requests.Where(static a => a["func"] == "decideAboutPlayer").Select(static a => a["player"]));
        }
    }

    [Fact]
    public void All_lines_are_shown_before_a_report_can_be_dismissed()
    {
        string said = string.Join('\n', Enumerable.Range(0, 30).Select(static i => $"Hello {i}"));
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize<OpenReport[]>([new() { Id = 1, About = new() { Id = 1, Name = "Ben" }, By = "Ann", Said = said }]);
        var screens = _game.World.Interface;
        screens.Open<ReportsPage>();
        _game.World.Run(1f);
        // The pattern holds for a missing button as well as a hidden one; both count as not shown.
        Assert.False(screens.Find("nothing wrong Ben 1") is { IsShown: true });
        screens.Click("all of Ben");
        Assert.True(screens.Find("nothing wrong Ben 1")!.IsShown);
    }

    [Fact]
    public void Moderators_get_past_complaints_that_wait_for_an_administrator()
    {
        var all = Enumerable.Range(1, OpenReport.MostPerPage).Select(static i => new OpenReport { Id = i, About = new() { Id = i, Name = $"Ben{i}" }, By = "Ann" });
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(all);
        _game.World.Interface.Open<ReportsPage>();
        _game.World.Run(1f);
        // Set after the first page has loaded, so the second page is the short one.
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize(all.Take(1));
        foreach (int _ in (int[])[1, 2])
        {
            _game.World.Interface.Click("more reports");
            _game.World.Run(1f);
        }

        // A full first page moves the start on to 50; the second holds a single report, so the
        // next click begins again at 0.
        Assert.Equal(["0", "50", "0"], _game.Web.Requests.Where(static a => a["func"] == "getReports").Select(static a => a["from"]));
    }

    [Fact]
    public void Nobody_is_banned_without_their_name_in_the_question()
    {
        AllStaticMemberVariable.IS_ADMIN = true;
        _game.Web.Replies["getReports"] = JsonSerializer.Serialize<OpenReport[]>([new() { Id = 1, About = new() { Id = 1, Name = "Ben" }, By = "Ann" }]);
        _game.World.Interface.Open<ReportsPage>();
        _game.World.Run(1f);
        // The button's name is the enum member's own name, so renaming the member breaks this
        // lookup.
        _game.World.Interface.Click($"{Verdict.Termination}");
        Assert.Contains("Ben", _game.World.Interface.Screen<QuestionDialog>()!.Text);
    }
}
