/*
 * Plays the shooting range: firing at a steady pace, aiming at targets, clearing stalls, spring
 * targets with a clock, and the list of challenges. The constructor signs a user in and enters the
 * scene that holds the stalls. Tests either go through keys and screens or hand a Hit straight to
 * a target's Life. What the game tells the server is read from the fixture's recorded web
 * requests, and a test decides through Replies when the server answers. Requests are cleared at
 * chosen moments, so that later counts cover just the part of interest.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class RangeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public RangeTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        // The user has to exist before the scene is entered, so that whatever starts with it finds
        // a name.
        AllStaticMemberVariable.basicUser = new() { userName = "Ann" };
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE);
        World.Run(1f);
    }

    private World World => _game.World;

    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_held_key_shoots_at_the_blasters_own_pace()
    {
        Press("T", 0.1f);
        // The first tap of T has to have brought up the choice of blasters, or there would be
        // nothing to click.
        World.Interface.Click("BLASTER1");
        World.Run(0.3f);
        var (magazine, aiming) = (Player.Get<Magazine>()!, Player.Get<Aiming>()!);
        Press("T", 0.1f);
        World.Run(1f);
        Assert.True(aiming.IsRaised);
        World.Input.Press(Key.T);
        // The key stays down for 3.5 seconds. From 40 loaded and 200 in all, four shots leave 36
        // and 196, so loaded rounds are part of the total.
        World.Run(3.5f);
        World.Input.Release(Key.T);
        // Two more seconds after the release would show up any shot fired without the key.
        World.Run(2f);
        Assert.Equal((36, 196), (magazine.Loaded, magazine.Total));
    }

    [Fact]
    public void A_shot_breaks_what_the_blasters_light_points_at()
    {
        Player.Transform.Position = World.Find("Place_Stand_1")!.Transform.Position + new Vector3(0f, 0.1f, -0.4f);
        World.Run(0.5f);
        Player.Get<ToolBelt>()!.Borrow(RangeBlasters.All[0]);
        var aiming = Player.Get<Aiming>()!;
        aiming.Aim();
        World.Run(1f);
        var eye = World.First<FollowCamera>()!;
        var log = World.First<RangeLog>()!;
        // Starts to one side and sweeps back in steps of 0.25, from -4 up to 8.5 at most, until a
        // target breaks. This spares the test from knowing the exact angle.
        eye.Turn(-4f);
        int all = World.All<RangeTarget>().Count;
        for (int i = 0; i < 50 && World.All<RangeTarget>().Count == all; i++)
        {
            eye.Turn(0.25f);
            // Waits a little over a second before each shot, because the blaster doesn't fire
            // faster than its own pace and a shot asked for too early would be lost.
            World.Run(1.05f);
            aiming.Shoot();
            World.Run(0.1f);
        }

        Assert.Equal(all - 1, World.All<RangeTarget>().Count);
        // The log keeps a fixed number of shots and reuses their places in turn, so the newest is
        // at the count less one, modulo the size: the first shot is at index 0.
        Assert.InRange(log.Last[(log.ShotCount - 1) % RangeLog.KeptShots].Distance, 10f, 18f);
    }

    [Fact]
    public void A_cleared_stall_is_reported_once_and_is_whole_at_the_next_visit()
    {
        var (kind, all) = Shelves("MEDALLION");
        _game.Web.Requests.Clear();
        foreach (var target in all)
        {
            Assert.True(target.Object.Get<Life>()!.Take(new Hit(6, Player)));
            World.Run(0.1f);
        }

        // The server is away for a moment. Targets that broke meanwhile still count.
        World.Run(1f);
        // While the breaks themselves can't be delivered, the cleared stall must not be announced
        // either.
        Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "accomplishSRangeQuest");
        // Drops the failed attempts, so that the sum below counts what was sent once the server
        // answers.
        _game.Web.Requests.Clear();
        _game.Web.Replies["accomplishSRangSnipingAnything"] = _game.Web.Replies["accomplishSRangeQuest"] = "OK†";
        Assert.True(World.RunUntil(() => _game.Web.Requests.Exists(static a => a["func"] == "accomplishSRangeQuest"), 5f));
        World.Run(3f);
        // Adds up the comma-separated kinds over all requests. The sum has to equal the number of
        // targets: less means a break was lost, more means one was reported twice.
        Assert.Equal(all.Length, _game.Web.Requests.Sum(a => a.GetValueOrDefault("broken", "").Split(',').Count(b => b == kind)));
        Assert.Single(_game.Web.Requests, a => a["func"] == "accomplishSRangeQuest" && a["destroyable_type"] == kind);
        Assert.Empty(Shelves(kind).Targets);

        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE);
        World.Run(1f);
        Assert.Equal(all.Length, Shelves(kind).Targets.Length);
        // The requests weren't cleared before the second visit, so a repeated report on entering
        // would make two.
        Assert.Single(_game.Web.Requests, static a => a["func"] == "accomplishSRangeQuest");
    }

    [Fact]
    public void A_stall_cleared_while_the_server_is_away_is_reported_later()
    {
        var (_, all) = Shelves("MEDALLION");
        foreach (var target in all)
        {
            Assert.True(target.Object.Get<Life>()!.Take(new Hit(6, Player)));
            World.Run(0.1f);
        }

        // Leaves the range before the server answers, so the pending reports have to outlive the
        // scene they came from.
        World.EnterScene("Empty");
        World.Run(1f);
        _game.Web.Requests.Clear();
        _game.Web.Replies["accomplishSRangSnipingAnything"] = _game.Web.Replies["accomplishSRangeQuest"] = "OK†";
        World.Run(60f, 0.1f);
        // The stall's report has to come after those of the single breaks, which is why the last
        // request is the one compared.
        Assert.Equal("accomplishSRangeQuest", _game.Web.Requests.Last(static a => a["func"].StartsWith("accomplish", StringComparison.Ordinal))["func"]);
    }

    [Fact]
    public void The_last_balloon_of_a_spring_target_stops_its_clock_and_its_knob_brings_all_back()
    {
        var target = World.All<SpringTarget>().First(static t => t.Object.AllBelow<Breakable>().Any());
        var balloons = target.Object.AllBelow<Breakable>().ToArray();
        foreach (var balloon in balloons)
        {
            balloon.Object.Get<Life>()!.Take(new Hit(5, Player));
            // A second also passes after the last balloon. The round must still read 5, so its
            // time is taken when that balloon bursts and not later.
            World.Run(1f);
        }

        Assert.Equal((5f, 10 * balloons.Length), (target.LastRoundSeconds, target.Total));
        Assert.True(World.RunUntil(() => _game.Web.Requests.Exists(static a => a["func"] == "accomplishSRangSniping" && a["timeOfEvent"] == "5"), 5f));
        // The knob is the zone worth 0 points. Hitting it clears the score and makes the balloons
        // active again, so the references in the array stay good.
        var knob = target.Object.AllBelow<HitZone>().First(static z => z.Points == 0);
        knob.Object.Get<Life>()!.Take(new Hit(5, Player));
        Assert.Equal(0, target.Total);
        Assert.All(balloons, static b => Assert.True(b.Object.ActiveSelf));
        balloons[0].Object.Get<Life>()!.Take(new Hit(5, Player));
        Assert.Equal(10, target.Total);

        World.Run(2f);
        // Resets a round with one balloon burst and two seconds gone. An unfinished round must not
        // overwrite the last full time.
        knob.Object.Get<Life>()!.Take(new Hit(5, Player));
        Assert.Equal(5f, target.LastRoundSeconds);
    }

    [Fact]
    public void The_list_of_challenges_stays_as_the_player_left_it()
    {
        // The lists are parted by # and their entries by †. An entry for any comes before them in
        // each drop-down, so A is at 1 and B at 2.
        _game.Web.Replies["getSRangeFilters"] = "A†B#Sniping#All#CRATE";
        _game.Web.Replies["getSRangeChallenges"] = """{"currentScenario":"B"}""";
        var screens = World.Interface;
        screens.Open<RangeChallenges>();
        World.Run(0.5f);
        var scenario = screens.Find<DropDown>("filter-1")!;
        // The scenario under way, B, is chosen and locked. Showing what is done frees the filter
        // and sets it back to 0.
        Assert.Equal((2, false), (scenario.Index, scenario.Enabled));
        screens.Click("Done");
        Assert.Equal((0, true), (scenario.Index, scenario.Enabled));
        scenario.Index = 1;
        screens.Find<DropDown>("filter-4")!.Index = 1;
        World.Run(0.5f);
        screens.Screen<RangeChallenges>()!.Close();
        World.Run(0.5f);
        _game.Web.Requests.Clear();

        screens.Open<RangeChallenges>();
        World.Run(0.5f);
        // Exactly one request is allowed: the filters are kept from the first opening, and just
        // the challenges are asked for again, with the player's choices in them.
        var asked = Assert.Single(_game.Web.Requests, static a => a["func"].StartsWith("getSRange", StringComparison.Ordinal));
        Assert.Equal(("1", "A", "Any", "CRATE"), (asked["showOnlyAccomplished"], asked["dropdownScenario"], asked["dropdownChallengeType"], asked["dropdownDestroyableType"]));
        Assert.Equal(1, screens.Find<DropDown>("filter-1")!.Index);
    }

    /// <summary>
    /// Takes a snapshot, so the array and its length remain usable after the targets are broken.
    /// Targets without a group match no kind.
    /// </summary>
    private (string Kind, RangeTarget[] Targets) Shelves(string kind) => (kind, [.. World.All<RangeTarget>().Where(t => t.Group?.Kind == kind)]);

    /// <summary>
    /// Holds the key for the given time and lets the release take effect. The name must be one of
    /// Key's, or the parse throws.
    /// </summary>
    private void Press(string key, float seconds)
    {
        var it = Enum.Parse<Key>(key);
        World.Input.Press(it);
        World.Run(seconds);
        World.Input.Release(it);
        World.Run(0.1f);
    }
}
