/*
 * Plays the shooting range through web actions, on a server that the tests of this class share.
 * Each test makes a new player, so its challenges and loyalty start fresh. Shoot reports broken
 * things and Clear then claims the challenge for them. The scenario and the challenge are worked
 * out once, from the UTC time at which the class is first used.
 */
using System.Text.Json;
using Kobura.Server.Range;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class RangeTests(WebFixture web) : IClassFixture<WebFixture>
{
    private static readonly string TodaysScenario = RangeChallenge.ScenarioOf(DateTime.UtcNow);

    /// <summary>
    /// A goal of at least 8 can't be met by one report of five things, so the test sends two, which
    /// makes ten. First throws if no challenge fits.
    /// </summary>
    private static readonly RangeChallenge Clearing = RangeChallenge.All.First(static c => c.Scenario == TodaysScenario && c.ValueName == "All" && c.Goal >= 8);

    [Fact]
    public async Task A_cleared_shelf_is_rewarded_once_and_only_if_its_things_were_broken()
    {
        string device = await web.NewPlayer();
        Assert.Equal(TodaysScenario, (await web.Profile(device)).GetProperty("SCENARIO").GetString());
        // A claim before any shot is answered with OK too, but with nothing after the separator,
        // and all six challenges stay open.
        Assert.Equal("OK†", await Clear(device));
        Assert.Equal(6, (await OpenChallenges(device)).GetProperty("total").GetInt32());

        int before = await Loyalty(device);
        for (int i = 0; i < 2; i++)
        {
            Assert.StartsWith("OK", await Shoot(device, string.Join(',', Enumerable.Repeat(Clearing.Thing, 5))), StringComparison.Ordinal);
            await Shoot(device, string.Join(',', Enumerable.Repeat(Clearing.Thing, 5)));
            string reply = await Clear(device);
            // The second round breaks ten more things, yet its reply must not name the challenge
            // again.
            Assert.Equal(i == 0, reply.Contains(Clearing.Name, StringComparison.Ordinal));
        }

        Assert.Equal(before + Clearing.Reward, await Loyalty(device));
        Assert.Equal(5, (await OpenChallenges(device)).GetProperty("total").GetInt32());
    }

    [Fact]
    public async Task Reports_of_too_fast_or_too_long_shots_are_refused()
    {
        string device = await web.NewPlayer();
        Assert.Contains("metres", await Shoot(device, "", "900"), StringComparison.Ordinal);
        // How many of the sixty reports get through depends on timing, so one refusal among them
        // is enough.
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 60).Select(_ => Shoot(device, "")));
        Assert.Contains(replies, static r => r.StartsWith("FAIL", StringComparison.Ordinal));
    }

    private async Task<JsonElement> OpenChallenges(string device) =>
        JsonDocument.Parse(await web.Ask(device, "getSRangeChallenges", ("page", "1"), ("showOnlyAccomplished", "0"))).RootElement;

    private async Task<int> Loyalty(string device)
    {
        // Change passes the player to the callback, which here copies a value out and changes
        // nothing.
        int loyalty = 0;
        await web.Change(device, p => loyalty = p.Loyalty);
        return loyalty;
    }

    private Task<string> Clear(string device) =>
        web.Ask(device, "accomplishSRangeQuest", ("scenario", TodaysScenario), ("challenge_type", Clearing.Kind), ("destroyable_type", Clearing.Thing));

    private Task<string> Shoot(string device, string broken, string metres = "5") =>
        web.Ask(
            device, "accomplishSRangSnipingAnything", ("scenario", TodaysScenario), ("destroyable_type", Clearing.Thing),
            ("distanceLastHit", metres), ("totalDistanceAverage", "5"), ("broken", broken));
}
