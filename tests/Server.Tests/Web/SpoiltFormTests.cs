/*
 * Looks for form values that make a web action end with a status other than 200. For each action,
 * LearnFields finds out which fields it reads and which values it accepts, and Try then sends each
 * field with each spoilt value. Last, several proper requests run at the same time. The local
 * functions share the device, the random numbers and the usual values of the current action, so
 * apart from that last step the requests run one after another. Faults are collected rather than
 * thrown, so one run covers all actions.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Kobura.Protocol;
using Kobura.Protocol.Building;
using Kobura.Protocol.Mysteries;
using Kobura.Protocol.Rooms;
using Kobura.Server.Economy;
using Kobura.Server.Mysteries;
using Kobura.Server.Range;
using Kobura.Server.Social.Contests;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>Sends every web action with each of its fields spoilt in each way, as a manipulated game might.</summary>
public sealed partial class SpoiltFormTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Try turns this text into null, which makes SpoiltForm report the field as absent. An empty
    /// text is a different case.
    /// </summary>
    private const string Missing = "(missing)";

    private const int SimultaneousRequests = 8;

    /// <summary>
    /// The picture fields take bare Base64, so the part up to the comma is dropped.
    /// </summary>
    private static readonly string Picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];

    private static readonly string[] Records =
    [
        "{}", "[]", "null", "[null]", "[[]]", """{"a":1e999}""", """[{"Id":-1,"id":"x"}]""", "\"\"", """["\uD800"]""", """{"Id":"\uD800"}""",
    ];

    /// <summary>
    /// Among these are the limits of int and long, 1e39, which is too large for a float, and the
    /// separator that replies use. The records are sent both as they are and in Base64, since
    /// actions may expect either.
    /// </summary>
    private static readonly string[] SpoiltValues =
    [
        Missing, "", " ", "null", "\0", "-1", "0", "99999999999999999999", "9223372036854775807", "2147483647", "-2147483648", "1e39", "NaN", "∞",
            "-Infinity", "†", "A†B", "😀",
        new string('x', 300_000), new string('9', 190), .. Records, .. Records.Select(Base64),
    ];

    /// <summary>
    /// Values with which a request gets past an action's first checks. A field that isn't listed
    /// gets "1", unless LearnFields finds something better.
    /// </summary>
    private static readonly Dictionary<string, string> ValidValues = new()
    {
        ["kind"] = "photo", ["data"] = Picture, ["picture"] = Picture, ["avatar"] = Picture, ["avatarbase64"] = Picture, ["base64_preview"] = Picture,
        ["equipment"] = Base64("{}"), ["user_sex"] = "male", ["opponentKey"] = "Kimi_Nakano", ["newTheme"] = "Green", ["rewardType"] = "GOLD", ["recovery"] =
            "Love", ["name_colors"] = "#FF0000 #00FF00 #0000FF",
        ["fashionID"] = $"{Contest.Open.Id}", ["content"] = CubeText.Write([new DocumentEntry(1, 0, [1])]), ["skill"] = "SPRINT", ["item"] = "SPRINT",
        ["key"] = "SPRINT", ["optionItem"] = "INVENTORY_CAPACITY", ["user_action"] = "HUG", ["tradeSTATUS"] = "TRADE_ACCEPTED",
        ["typeOfUpdate"] = "LOVE", ["dragonKind"] = "Black", ["rune"] = RuneTask.Of("QZ")[0].Code,
        ["gloryType"] = "EXPERIENCE", ["experienceAmount"] = "50", ["alternative_outfit_id"] = "2", ["material"] = "", ["facets"] = "",
        ["challenge_type"] = "Sniping", ["scenario"] = RangeChallenge.ScenarioOf(DateTime.UtcNow),
        ["inputFieldNPCName"] = "",
        [TryAgain.AccountField] = "", [TryAgain.RequestField] = "", ["npcId"] = $"{MysteryCast.All[0].Number}", ["npc_key"] = MysteryCast.All[0].Key,
    };

    /// <summary>
    /// A value that is listed twice is drawn twice as often: "1" fills 2 of the 20 places, so it
    /// comes up once in ten draws.
    /// </summary>
    private static readonly string[] PlausibleValues =
    [
        "1", "1", "0", "2", "True", "OK", "female", "star", "photo", "texture", "world", "cast", "handmade", "pose", "Hello", Picture, .. Records[..2],
            .. Records[..2].Select(Base64),
    ];

    [Fact]
    public async Task No_form_makes_the_server_fail()
    {
        // Try makes new players again and again, which the usual limit on accounts would stop.
        await web.Restart(static o => o.AccountsPerHour = int.MaxValue);
        var faults = new List<string>();
        var actions = web.Server.Services.GetRequiredService<WebActions>();
        foreach (string func in actions.Names.Order())
        {
            // Actions for moderators and above get an admin, as they would otherwise refuse the
            // player before reading the fields.
            string role = actions.Find(func)!.Who >= Who.Moderator ? "Admin" : "", device = "";
            // The fixed seed gives each action the same series of random numbers in each run.
            var random = new Random(1);
            var usual = new Dictionary<string, string>(ValidValues);
            foreach (string field in (await LearnFields()).Except(["func", "user_phone_id"]).ToList())
            {
                foreach (string value in SpoiltValues)
                {
                    // The field under test keeps its spoilt value. Each of the others gets a
                    // random plausible value one time in three, to reach branches that the usual
                    // values miss.
                    await Try(f => f == field ? value : random.Next(3) == 0 ? Any() : usual.GetValueOrDefault(f, "1"));
                }
            }

            // All eight requests use one device, so they change the same account at once. Each has
            // a form of its own, because SpoiltForm fills a plain dictionary while it is read.
            var replies = await Task.WhenAll(Enumerable.Range(0, SimultaneousRequests).Select(_ => Task.Run(() => web.Send(new SpoiltForm(
                field => field == "func" ? func : field == "user_phone_id" ? device : usual.GetValueOrDefault(field, "1"))))));
            if (replies.Any(static r => r.Status != StatusCodes.Status200OK))
            {
                faults.Add($"{func}: {SimultaneousRequests} at once");
            }

            string Any() => PlausibleValues[random.Next(PlausibleValues.Length)];

            // Learns valid values from the server's refusals, and returns the names of the fields that the action reads.
            async Task<HashSet<string>> LearnFields()
            {
                for (int i = 0; ; i++)
                {
                    // If the reply says that the field page must be a number from 0, page becomes
                    // "0" and the next round gets one check further. A field that can't be read
                    // becomes an empty record in Base64.
                    var (asked, reply) = await Try(f => usual.GetValueOrDefault(f, "1"));
                    var wanted = Wanted().Match(reply);
                    if (!wanted.Success || i > 20)
                    {
                        // Twenty rounds of random values find fields that are read in some
                        // branches only.
                        for (int n = 0; n < 20; n++)
                        {
                            asked.UnionWith((await Try(_ => Any())).Asked);
                        }

                        return asked;
                    }

                    usual[wanted.Groups["field"].Value] = wanted.Groups["least"].Success ? wanted.Groups["least"].Value : Base64("{}");
                }
            }

            async Task<(HashSet<string> Asked, string Reply)> Try(Func<string, string> valueOf)
            {
                // Spoilt requests can spend or change what a player has, so about one request in
                // 200 starts with a new, rich player.
                if (device.Length == 0 || random.Next(200) == 0)
                {
                    device = await web.NewPlayer();
                    await web.Change(device, p => (p.Role, p.Loyalty, p.Points, p.Gold, p.Gems, p.Spins) = (role, 10_000, 10_000, 10_000, 10_000, 10));
                }

                string sent = "";
                var form = new SpoiltForm(field =>
                {
                    string value = field == "func" ? func : field == "user_phone_id" ? device : valueOf(field);
                    // Long values are cut to 60 characters for the report, while the form still
                    // gets them whole.
                    sent += field is "func" or "user_phone_id" ? "" : $" {field}={value[..Math.Min(value.Length, 60)]}";
                    return value == Missing ? null : value;
                });
                var (status, reply) = await web.Send(form);
                if (status != StatusCodes.Status200OK)
                {
                    faults.Add($"{func}:{sent}");
                }

                // The keys include fields that were left out, because SpoiltForm notes a name as
                // soon as it is asked for.
                return ([.. form.Keys], reply);
            }
        }

        // Shows at most three faults for each action and 60 in all, so that one broken action
        // doesn't hide the others.
        Assert.True(faults.Count == 0, string.Join('\n', faults.GroupBy(static f => f.Split(':')[0]).SelectMany(static g => g.Take(3)).Take(60)));
    }

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    [GeneratedRegex("^FAIL†The field (?<field>[^ ]+) (must be a number from (?<least>[-0-9]+)|can't be read)")]
    private static partial Regex Wanted();
}
