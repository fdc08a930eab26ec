/*
 * Sends many requests to the test server at the same moment and checks that the outcome is the
 * same as if they had come one after the other. Most tests start with NewRichPlayer, whose known
 * balances make each payment visible, and several use AskAtOnce, which spreads the requests over
 * two players and rejects replies that report an internal error. Which request wins is left to
 * chance, so the tests check totals, the number of successes or the final state, not who was
 * first.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Kobura.Protocol.Creations;
using Kobura.Server.Accounts;
using Kobura.Server.Web;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class RaceTests(WebFixture web) : IClassFixture<WebFixture>
{
    private const int RequestsPerPlayer = 30;

    private const int StartBalance = 1000;

    /// <summary>The last three values are the total changes for both players together.</summary>
    private static readonly (string Func, (string, string)[] Fields, int Loyalty, int Points, int Spins)[] PaidRequests =
    [
        ("subtractLoyalty", [("item", "SPRINT")], -500, 0, 0),
        ("unlockExclusive", [("exclusive", "5")], 0, -30, 0),
        ("convertSpinsToPoints", [], 0, 666, -1998),
        ("addRewardedPoint", [], 0, 20, 0),
        ("incrementLoyaltyPoints", [], 2, 0, 0),
        ("createClan", [("clan_name", "Night Owls"), ("clan_abbreviation", "OWL"), ("clan_flag", "1")], -12, 0, 0),
    ];

    [Fact]
    public async Task Simultaneous_requests_cost_the_same_as_successive_ones()
    {
        foreach (var (func, fields, loyalty, points, spins) in PaidRequests)
        {
            // New players for each kind of request, so each starts from the same balances.
            string[] both = [await NewRichPlayer(), await NewRichPlayer()];
            await AskAtOnce(both, (device, _) => web.Ask(device, func, fields));
            int[] has = [0, 0, 0];
            foreach (string device in both)
            {
                // Change serves only to read here: the callback adds the balances to the sums and
                // leaves the player as it is.
                await web.Change(device, p => (has[0], has[1], has[2]) = (has[0] + p.Loyalty, has[1] + p.Points, has[2] + p.Spins));
            }

            // The sums are compared because it isn't fixed which of the two gets the clan. For the
            // spins, each player turns 999 of 1,000 into 333 points, together 1,998 and 666,
            // however many of the thirty requests arrive. The name of the request is in both
            // tuples so that a failure shows it.
            Assert.Equal((func, (2 * StartBalance) + loyalty, (2 * StartBalance) + points, (2 * StartBalance) + spins), (func, has[0], has[1], has[2]));
        }
    }

    [Fact]
    public async Task A_repeated_request_is_paid_once_and_players_dont_share_request_numbers()
    {
        string ann = await NewRichPlayer(), ben = await NewRichPlayer();
        (string, string) rows = ("optionItem", "INVENTORY_CAPACITY"), number = ("request", "7");
        // Ben buys once in advance, without a number: 1,000 − 10 = 990. The two then differ in
        // balance, and an answer meant for the other would be noticed.
        Assert.EndsWith("†990", await web.Ask(ben, "unlockItem", rows), StringComparison.Ordinal);
        await AskAtOnce([ann, ben], async (device, _) =>
        {
            string reply = await web.Ask(device, "unlockItem", rows, number);
            // All thirty requests carry the number 7, so each player pays once: Ann 10 for her
            // first purchase, Ben 20 for his second. Each repetition has to return the same
            // balance.
            Assert.EndsWith(device == ann ? "†990" : "†970", reply, StringComparison.Ordinal);
            return reply;
        });
        // Without the number this is a new purchase, so Ann now pays the 20 as well.
        Assert.EndsWith("†970", await web.Ask(ann, "unlockItem", rows), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Simultaneous_friend_requests_and_messages_are_all_answered()
    {
        string[] both = [await NewRichPlayer(), await NewRichPlayer()];
        // Crosswise: at each player's index stands the account number of the other one.
        string[] others = [await AccountNumber(both[1]), await AccountNumber(both[0])];
        (string Func, string Field)[] asked = [("addNewFriend", "new_friend"), ("deleteFriend", "player"), ("sendPM", "message_for")];
        // Request i of both players is of the same kind, ten of each kind per player, so both act
        // on the same friendship or conversation in opposite directions.
        await AskAtOnce(both, (device, i) => web.Ask(device, asked[i % 3].Func, (asked[i % 3].Field, others[Array.IndexOf(both, device)]), ("message", "Hello")));
    }

    [Fact]
    public async Task Simultaneous_friend_requests_to_each_other_make_a_friendship()
    {
        // One round may happen to run in sequence, so five new pairs are tried.
        for (int i = 0; i < 5; i++)
        {
            string[] both = [await NewRichPlayer(), await NewRichPlayer()], others = [await AccountNumber(both[1]), await AccountNumber(both[0])];
            // Inside this lambda, i is the player's index and not the round.
            await Task.WhenAll(both.Select((device, i) => web.Ask(device, "addNewFriend", ("new_friend", others[i]))));
            // If both requests had been treated as the first one, an open request would still be
            // in one of the logs.
            Assert.DoesNotContain("Wants to be your friend", await web.Ask(both[0], "getLogs") + await web.Ask(both[1], "getLogs"));
        }
    }

    /// <summary>
    /// The names in a row differ only in case, accents, punctuation or characters that look alike,
    /// and have to count as one name.
    /// </summary>
    [Theory]
    [InlineData("updateUsername", "user_name", "Momoko1", "Momokoi", "Momoko-l", "Momoko.1")]
    [InlineData("createClan", "clan_name", "Kite Fans", "kite fans", "KITE FANS", "Kíte Fans")]
    public async Task Only_one_of_several_simultaneous_requests_gets_a_name(string func, string field, params string[] names)
    {
        string[] players = await Task.WhenAll(names.Select(_ => NewRichPlayer()));
        // The abbreviations differ, POW, QOW and so on, so that clans can collide only by their
        // names.
        string[] replies = await Task.WhenAll(names.Select((name, i) => web.Ask(
            players[i], func, (field, name), ("clan_abbreviation", $"{(char)('P' + i)}OW"), ("clan_flag", "1"))));
        Assert.Single(replies, static r => r.StartsWith("OK", StringComparison.Ordinal));
    }

    [Fact]
    public async Task Simultaneous_likes_and_downloads_all_count()
    {
        string[] players = await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => NewRichPlayer()));
        foreach (var pose in await Listed())
        {
            foreach (string func in (string[])["likeCreation", "downloadCreation"])
            {
                // Likes are finished before downloads begin, so at any moment ten players change
                // the same count of the same pose.
                await Task.WhenAll(players.Select(p => web.Ask(p, func, ("kind", "pose"), ("id", $"{pose.Id}"))));
            }
        }

        // The exact ten requires counts that start at zero, so another test of this class that
        // likes or downloads these poses would disturb it.
        Assert.All(await Listed(), static pose => Assert.Equal((10, 10), (pose.Likes, pose.Downloads)));

        async Task<List<ListedCreation>> Listed() => JsonSerializer.Deserialize<CreationPage>(await web.Ask(
            players[0], "listCreations", ("kind", "pose"), ("shelf", $"{(int)CreationShelf.Public}"), ("order", $"{(int)CreationOrder.Oldest}"),
            ("page", "0"), ("limit", "8")))!.Rows;
    }

    [Fact]
    public async Task One_e_mail_address_verifies_only_one_account()
    {
        string[] players = await Task.WhenAll(Enumerable.Range(1, 8).Select(_ => NewRichPlayer()));
        string end = new('7', 32);
        // The codes differ only in the account number at the beginning.
        string[] codes = [.. (await Task.WhenAll(players.Select(AccountNumber))).Select(id => $"{id}-{end}")];
        for (int i = 0; i < players.Length; i++)
        {
            // The player keeps only the hash of the code, while the code itself is sent below. All
            // eight wait for the same address.
            await web.Change(players[i], p => (p.NewEmail, p.EmailCode) = ("mira@example.org", DeviceKey.Hash(codes[i])));
        }

        // Each request comes from a loopback address of its own, so to the server they look like
        // eight different visitors.
        await Task.WhenAll(codes.Select((code, i) => Open(code, from: $"127.0.{i + 1}.1")));
        int verified = 0;
        foreach (string device in players)
        {
            await web.Change(device, p => verified += p is { Verified: true, EmailConfirmed: true } ? 1 : 0);
        }

        // All eight pages say that the address is confirmed, so the replies can't show who got it;
        // only the accounts can.
        Assert.Equal(1, verified);

        async Task Open(string code, string from)
        {
            using var http = new HttpClient(new SocketsHttpHandler
            {
                ConnectCallback = async (to, gone) =>
                {
                    var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
                    // Binding before connecting sets the sender's address; port 0 lets the system
                    // choose a free port.
                    socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
                    await socket.ConnectAsync(to.DnsEndPoint, gone);
                    return new NetworkStream(socket, ownsSocket: true);
                },
            });
            using var reply = await http.PostAsync($"{web.Server.Address}/confirm?code={code}", null, TestContext.Current.CancellationToken);
            Assert.Contains("confirmed", await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
        }
    }

    [Fact]
    public async Task Friends_can_delete_their_accounts_at_once()
    {
        string[] friends = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => NewRichPlayer())), ids = await Task.WhenAll(friends.Select(AccountNumber));
        foreach (string device in friends)
        {
            // The list contains the player's own number too. These replies aren't checked, so a
            // refusal there does no harm.
            foreach (string id in ids)
            {
                await web.Ask(device, "addNewFriend", ("new_friend", id));
                await web.Ask(device, "insertNewPartner", ("player", id));
                await web.Ask(device, "sendPM", ("message_for", id), ("message", "Goodbye"));
            }
        }

        // Each account is linked with the other four, so the deletions meet at the same records
        // and must neither block each other nor fail.
        Assert.All(await Task.WhenAll(friends.Select(f => web.Ask(f, "deleteAccount"))), static r => Assert.StartsWith("OK", r, StringComparison.Ordinal));
    }

    [Fact]
    public async Task Requests_about_things_of_others_wait_for_no_lock()
    {
        string ann = await NewRichPlayer(), ben = await NewRichPlayer(), picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        // Has to happen before Ann's changes are held below, since it is a change of her own.
        string photo = (await web.Ask(ann, "uploadCreation", ("kind", "photo"), ("name", "Star"), ("data", picture), ("picture", picture))).Split('†')[1];
        // The trade's number is derived from the account number: account 5 gives
        // -1,000,000,000,005.
        long trade = -1_000_000_000_000 - long.Parse(await AccountNumber(ann), CultureInfo.InvariantCulture);
        // Only with Postgres is something held, until the end of the test; otherwise this is null,
        // which using ignores.
        using var held = WebFixture.IsPostgres ? await web.HoldChanges(ann) : null;
        var wait = TimeSpan.FromSeconds(10);
        // If the request waited for Ann's lock, WaitAsync would throw after ten seconds instead of
        // letting the test hang.
        Assert.StartsWith("FAIL", await web.Ask(ben, "deleteCreationPicture", ("kind", "photo"), ("id", photo), ("index", "0")).WaitAsync(wait));
        Assert.StartsWith("FAIL", await web.Ask(ben, "deleteTrade", ("tradeId", $"{trade}")).WaitAsync(wait));
    }

    /// <summary>
    /// Sends 60 requests, alternating between the players, and passes each one's number within its
    /// player: i = 7 is request 3 of the second player. At least one reply has to be something
    /// other than FAIL, or a test could pass because everything was refused.
    /// </summary>
    private static async Task AskAtOnce(string[] both, Func<string, int, Task<string>> ask)
    {
        string[] replies = await Task.WhenAll(Enumerable.Range(0, RequestsPerPlayer * 2).Select(i => ask(both[i % 2], i / 2)));
        Assert.DoesNotContain(replies, static r => r.Contains("Something went wrong", StringComparison.Ordinal));
        Assert.Contains(replies, static r => !r.StartsWith("FAIL", StringComparison.Ordinal));
    }

    private async Task<string> NewRichPlayer()
    {
        string device = await web.NewPlayer();
        await web.Change(device, static p => (p.Loyalty, p.Points, p.Spins) = (StartBalance, StartBalance, StartBalance));
        return device;
    }

    private async Task<string> AccountNumber(string device) => $"{(await web.Profile(device)).GetProperty("accountNumber").GetInt64()}";
}
