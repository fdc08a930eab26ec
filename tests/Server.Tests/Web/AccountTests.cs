/*
 * Plays through the life of an account on a running server: naming, passwords, logins from several
 * devices, mail confirmation, bans and deletion. A test asks with a device's ID and an action, and
 * gets a text back whose fields are split at '†'. Where asking would be too slow or impossible, it
 * changes the database directly. To see whether a logout or deletion reaches open connections,
 * tests fetch a rooms token, connect a RawClient with it and keep asking until the server hangs
 * up.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Building;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Kobura.ServerTests.Rooms;
using Microsoft.AspNetCore.Identity;
using Microsoft.AspNetCore.Http;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>
/// xUnit makes one WebFixture for the class and runs its tests one after the other. Accounts and
/// names therefore outlast the test that made them, so a new test needs names of its own and should
/// delete rows it adds in bulk.
/// </summary>
public sealed class AccountTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Taken_names_are_found_quickly_among_very_many()
    {
        string ann = await web.NewPlayer();
        await web.Change(ann, static (_, db) => db.AddRange(Enumerable.Range(0, 20_000).Select(static i => new Player { Name = $"Crowd {i}", NameKey = $"crowd {i}" })));
        Assert.Equal("USERNAME_ALRADY_EXISTS", await web.Ask(ann, "changeUsername", ("user_name", "Crowd Io")));
        var times = new List<double>();
        foreach (string name in new[] { "Zo\u00DFe0Ba", "Zo\u00DFe0Bb", "Zo\u00DFe0Bc", "Zo\u00DFe0Bd" })
        {
            var watch = Stopwatch.StartNew();
            Assert.Equal("OK", await web.Ask(ann, "changeUsername", ("user_name", name)));
            times.Add(watch.Elapsed.TotalMilliseconds);
        }

        // Only the fastest of the four renames counts, so a slow first request or a short pause of
        // the machine doesn't fail the test.
        Assert.InRange(times.Min(), 0d, 100d);
        // The other tests share this database and shouldn't have to work among 20,000 extra
        // players.
        await web.Change(ann, static (_, db) => db.Players.Where(static p => p.NameKey.StartsWith("crowd ")).ExecuteDelete());
    }

    [Fact]
    public async Task A_device_keeps_its_account_when_the_server_restarts()
    {
        string device = await web.NewPlayer();
        string name = await web.Name(device);
        await web.Restart();
        Assert.Equal(name, await web.Name(device));
        // A fresh device must get a different name. Otherwise the check above would also pass if
        // all players had the same one.
        Assert.NotEqual(name, await web.Name(await web.NewPlayer()));
        // The device ID is what opens the account, so it must not be readable in the database. The
        // pattern also takes in the files SQLite keeps beside the main one, and Latin1 turns each
        // byte into one character, which makes binary data searchable.
        foreach (string file in Directory.EnumerateFiles(web.Folder, "kobura.db*"))
        {
            Assert.DoesNotContain(device, Encoding.Latin1.GetString(await ReadShared(file)));
        }
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    [InlineData("es")]
    [InlineData("ja")]
    public void Names_for_new_players_keep_to_the_rules_for_names(string language)
    {
        var (names, wording) = (new Names(), new Wording());
        // All 3000 names must pass both checks. At least one English name must begin with "Sunny"
        // and no name in the other languages may, which shows that the language really chooses the
        // words.
        var made = Enumerable.Range(0, 3000).Select(_ => names.Make(language)).ToList();
        Assert.All(made, name => Assert.True(Names.IsAllowed(name) && !wording.IsBadName(name), name));
        Assert.Equal(language == "en", made.Any(static n => n.StartsWith("Sunny", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task A_call_token_is_signed_by_the_server_for_the_asking_player()
    {
        string device = await web.NewPlayer();
        // The request claims to come from "Somebody". The token must carry the name of the asking
        // device's account instead, as checked below.
        string reply = await web.Ask(device, "getMultiplayerJWTToken", ("RPC", "RPC_Wave"), ("iA", "7"), ("userName", "Somebody"));
        var token = JsonSerializer.Deserialize<SignedToken>(reply)!;
        using var key = RSA.Create();
        // The key is public, so it is asked for without a device. It is the second field of the
        // reply, in Base64.
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String((await web.Ask(null, "getSigningKey")).Split('†')[1]), out _);
        // The signature covers the Base64 text of jwtData, not the JSON inside it. Signing the
        // decoded bytes would make this check fail.
        Assert.True(key.VerifyData(
            Encoding.UTF8.GetBytes(token.jwtData), Convert.FromBase64String(token.jwtSignature), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1));

        var data = JsonDocument.Parse(Convert.FromBase64String(token.jwtData)).RootElement;
        Assert.Equal(await web.Name(device), data.GetProperty("userName").GetString());
        Assert.True(data.GetProperty("oneTimeToken").GetBoolean());
    }

    /// <summary>
    /// Follows two devices: home gives its account a password, and guest logs in to that account
    /// and later returns to its own. The order matters, since each reply depends on the step
    /// before.
    /// </summary>
    [Fact]
    public async Task An_account_with_a_password_can_be_used_from_another_device_and_left_again()
    {
        string home = await web.NewPlayer(), guest = await web.NewPlayer();
        string guestName = await web.Name(guest);
        string name = "Mira" + Random.Shared.Next(1_000_000);
        (string, string)[] login = [("user_name", name), ("user_password", "correct horse")];

        // Home has no password yet. A logout now would leave no way back into the account, so it
        // is refused.
        Assert.StartsWith("FAIL†", await web.Ask(home, "logmeout"));
        Assert.Equal("Account successfully created", await web.Ask(home, "createNewBackupSurvival", [.. login, ("user_gender", "male")]));
        Assert.Equal("Username already exists", await web.Ask(guest, "createNewBackupSurvival", login));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "wrong")));
        // The guest's account has no password, and an empty one must not open it. The reply is the
        // same as for a wrong password.
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(guest, "loginSurvival", ("user_name", guestName), ("user_password", "")));
        Assert.Equal("OK", await web.Ask(guest, "loginSurvival", login));
        Assert.Equal(name, await web.Name(guest));

        // The guest's first account has no password. If a second one took its place, nobody could get back into the first.
        Assert.Equal("Account successfully created", await web.Ask(guest, "createNewBackupSurvival", ("user_name", "Second" + name), ("user_password", "correct horse")));
        Assert.Equal("OK", await web.Ask(guest, "logmeout"));
        Assert.Equal(guestName, await web.Name(guest));
    }

    /// <summary>
    /// "Password1" is refused in spite of its capital and digit, but "princess2014" passes, so a
    /// common word as a part is no reason to refuse. Four characters are too few and seven are
    /// enough.
    /// </summary>
    [Theory]
    [InlineData("abcd", "FAIL†The password needs")]
    [InlineData("Password1", "FAIL†Others guess")]
    [InlineData("princess2014", "OK")]
    [InlineData("blume77", "OK")]
    public async Task Short_and_common_passwords_are_refused(string password, string reply) =>
        Assert.StartsWith(reply, await web.Ask(await web.NewPlayer(), "changePassword", ("user_password", password)), StringComparison.Ordinal);

    /// <summary>
    /// Wrong passwords are counted for a name and a network together. After ten, even the right
    /// password is refused there, while another name from the same network and the same name from
    /// another network still work.
    /// </summary>
    [Fact]
    public async Task After_ten_wrong_passwords_a_network_waits_and_others_still_log_in()
    {
        string name = await web.Name(await Owner()), other = await web.Name(await Owner());
        for (int i = 0; i < 10; i++)
        {
            // The right password comes before each wrong one, which shows that a successful login
            // doesn't set the count back to zero.
            Assert.Equal(("OK", "WRONG_USERNAME_OR_PASSWORD"), (await LogIn(name, "correct horse"), await LogIn(name, $"guess {i}")));
        }

        Assert.StartsWith("FAIL†Too many attempts", await LogIn(name, "correct horse"));
        Assert.Equal(("OK", "OK"), (await LogIn(other, "correct horse"), await LogIn(name, "correct horse", "198.51.100.9")));

        async Task<string> Owner()
        {
            string device = await web.NewPlayer();
            Assert.Equal("OK", await web.Ask(device, "changePassword", ("user_password", "correct horse")));
            return device;
        }

        // Each try has a new device ID, so the count can't depend on the device. Send is used
        // because it lets the caller choose the network address.
        async Task<string> LogIn(string name, string password, string from = "127.0.0.1") => (await web.Send(
            new FormCollection(new() { ["func"] = "loginSurvival", ["user_phone_id"] = $"{Guid.NewGuid():N}", ["user_name"] = name, ["user_password"] = password }), from)).Reply;
    }

    /// <summary>
    /// Home owns the account, and three guests log in to it. Thief still has an own account to
    /// return to, friend has logged out of its own, and gone leaves again before the password
    /// changes. Only the device that changes the password may stay logged in.
    /// </summary>
    [Fact]
    public async Task A_new_password_logs_out_all_other_devices()
    {
        string home = await web.NewPlayer(), thief = await web.NewPlayer(), friend = await web.NewPlayer(), gone = await web.NewPlayer();
        string name = await web.Name(home), thiefName = await web.Name(thief);
        await web.Ask(home, "changePassword", ("user_password", "correct horse"));
        await web.Ask(friend, "changePassword", ("user_password", "correct horse"));
        await web.Ask(friend, "logmeout");
        foreach (string guest in (string[])[thief, friend, gone])
        {
            Assert.Equal("OK", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "correct horse")));
        }

        // Both connections use one token. The first opens before the password changes and the
        // second only afterwards, so an open connection and a token fetched earlier must both stop
        // working.
        string token = (await web.Ask(thief, "getRoomsToken")).Split('†')[1];
        await using RawClient there = new(web.Server.Address, token), again = new(web.Server.Address, token);
        await there.Start();
        Assert.Equal(RoomRefusal.None, await there.Ask(nameof(IRoomsHub.EnterLobby), "thieves QZ"));

        // This connection belongs to home's account and was opened before gone logged out. A
        // password change that looked only at devices still logged in would miss it.
        await using RawClient hidden = new(web.Server.Address, (await web.Ask(gone, "getRoomsToken")).Split('†')[1]);
        await hidden.Start();
        Assert.Equal("OK", await web.Ask(gone, "logmeout"));

        Assert.Equal("OK", await web.Ask(home, "changePassword", ("user_password", "battery staple")));
        await Assert.ThrowsAnyAsync<Exception>(again.Start);
        await Assert.ThrowsAnyAsync<Exception>(() => KeepAsking(there));
        // This is checked only after the logout and the password change, so it doesn't tell which
        // of the two ended the connection.
        await Assert.ThrowsAnyAsync<Exception>(() => KeepAsking(hidden));
        Assert.Equal((name, thiefName), (await web.Name(home), await web.Name(thief)));
        // Friend logged out of its own account before, so it has nothing to fall back on, unlike
        // thief.
        Assert.StartsWith("FAIL†", await web.Ask(friend, "getSpins"));

        (string, string)[] login = [("user_name", name), ("user_password", "battery staple")];
        // Now the roles are swapped: gone logs in again and changes the password, and home is
        // thrown out although the account began there. Home's login then fails because "battery
        // staple" is already replaced.
        Assert.Equal(("OK", "OK"), (await web.Ask(gone, "loginSurvival", login), await web.Ask(gone, "changePassword", ("user_password", "purple teapot"))));
        Assert.StartsWith("FAIL†", await web.Ask(home, "getSpins"));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(home, "loginSurvival", login));
    }

    /// <summary>
    /// A device that the server has never seen logs in to two different accounts at once. Neither
    /// request may fail because the other has just stored the same device. Eight rounds, each with
    /// a new ID, give the two more chances to collide.
    /// </summary>
    [Fact]
    public async Task Two_logins_of_a_device_at_the_same_moment_both_succeed()
    {
        await using var school = new WebFixture();
        // xUnit doesn't initialise a fixture that a test makes itself, so Restart comes before the
        // first request.
        await school.Restart();
        string[] names = await Task.WhenAll(Enumerable.Range(0, 2).Select(async _ =>
        {
            string home = await school.NewPlayer();
            Assert.Equal("OK", await school.Ask(home, "changePassword", ("user_password", "correct horse")));
            return await school.Name(home);
        }));
        for (int i = 0; i < 8; i++)
        {
            string device = Guid.NewGuid().ToString();
            Assert.Equal(["OK", "OK"], await Task.WhenAll(names.Select(name => school.Ask(device, "loginSurvival", ("user_name", name), ("user_password", "correct horse")))));
        }
    }

    [Fact]
    public async Task Deleting_an_account_is_quick_even_if_very_many_rooms_were_opened()
    {
        string host = await web.NewPlayer();
        // The host gets 500,000 entries, "Room 1" to "Room 500000", all dated an hour ago. The
        // recursive query lets SQLite make the rows itself instead of sending each one.
        await web.Change(host, static (player, db) => db.Database.ExecuteSql(
            $"""
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 500000)
            INSERT INTO "RoomNames" ("Name", "PlayerId", "Given") SELECT 'Room ' || i, {player.Id}, {DateTime.UtcNow.AddHours(-1)} FROM n
            """));
        var took = TimeSpan.MaxValue;
        for (int i = 1; i <= 4; i++)
        {
            string guest = await web.NewPlayer();
            // The guest opens a room of the same name later than the host. Deleting the guest must
            // therefore find the host's older entry by its name, among half a million.
            await web.Change(guest, (player, db) => db.Add(new RoomName { Name = $"Room {i}", PlayerId = player.Id, Given = DateTime.UtcNow }));
            long start = Stopwatch.GetTimestamp();
            Assert.StartsWith("OK†", await web.Ask(guest, "deleteAccount"));
            // Keeps the shortest of four times. It begins at the largest value, so the first
            // measurement always replaces it.
            took = TimeSpan.FromTicks(Math.Min(took.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
        }

        Assert.InRange(took.TotalMilliseconds, 0, 150);

        // This host's entries for the deleted guests' four rooms are gone, too. Otherwise the host would seem to have opened those rooms last.
        await web.Change(host, static (_, db) => Assert.Equal(500_000 - 4, db.RoomNames.ExecuteDelete()));
    }

    /// <summary>
    /// Two devices use the account when it is deleted. The guest falls back to its own account,
    /// while the owner's device has none left and its open connection must end.
    /// </summary>
    [Fact]
    public async Task A_deleted_account_is_gone_and_its_guests_return_home()
    {
        string device = await web.NewPlayer(), guest = await web.NewPlayer();
        string name = await web.Name(device), guestName = await web.Name(guest);
        await web.Ask(device, "changePassword", ("user_password", "correct horse"));
        await web.Ask(device, "incrementHug");
        Assert.Equal("OK", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "correct horse")));

        // After a logout and a new login the device has no account of its own to return to.
        Assert.Equal("OK", await web.Ask(device, "logmeout"));
        Assert.Equal("OK", await web.Ask(device, "loginSurvival", ("user_name", name), ("user_password", "correct horse")));
        await using RawClient there = new(web.Server.Address, (await web.Ask(device, "getRoomsToken")).Split('†')[1]);
        await there.Start();
        await there.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
        Assert.StartsWith("OK†", await web.Ask(device, "deleteAccount"));
        Assert.StartsWith("FAIL†", await web.Ask(device, "getSpins"));
        Assert.Equal(guestName, await web.Name(guest));
        // The device isn't locked out: the server answers it as one whose profile is still being
        // made.
        Assert.Equal("CREATING_PROFILE", (await web.Ask(device, "checkConnectionMultiplayer")).Split('†')[0]);

        await Assert.ThrowsAnyAsync<Exception>(() => KeepAsking(there));
    }

    /// <summary>
    /// The token is fetched first, and the ban, logout or deletion happens while the connection
    /// starts. A server that looks only at connections already registered would miss these. A
    /// banned player stays connected but can't create a room, whereas after a logout or a deletion
    /// the connection ends.
    /// </summary>
    [Fact]
    public async Task Bans_logouts_and_deletions_reach_a_connection_that_is_just_beginning()
    {
        string home = await web.NewPlayer(), thief = await web.NewPlayer(), judge = await web.NewPlayer();
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Ask(home, "changePassword", ("user_password", "correct horse"));
        await web.Ask(thief, "loginSurvival", ("user_name", await web.Name(home)), ("user_password", "correct horse"));

        string number = (await web.Profile(home)).GetProperty("accountNumber").GetRawText();
        // The form carries only text, so the verdict is sent as the number of its enum value.
        await using var banned = await Connect(home, judge, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.Ban}"));
        await banned.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
        Assert.Equal(RoomRefusal.Banned, await banned.Ask(nameof(IRoomsHub.Create), new RoomRequest("Ghosts", 4, "", true, true, [], [])));

        // Thief is logged in to home's account here, so home's new password logs it out in the
        // middle of connecting.
        await using var loggedOut = await Connect(thief, home, "changePassword", ("user_password", "battery staple"));
        await Assert.ThrowsAnyAsync<Exception>(() => KeepAsking(loggedOut));
        // Home deletes its own account while it connects. This has to come last, because the steps
        // above need the account.
        await using var deleted = await Connect(home, home, "deleteAccount");
        await Assert.ThrowsAnyAsync<Exception>(() => KeepAsking(deleted));

        async Task<RawClient> Connect(string device, string other, string action, params (string, string)[] fields)
        {
            var there = new RawClient(
                web.Server.Address, (await web.Ask(device, "getRoomsToken")).Split('†')[1], async () => Assert.StartsWith("OK", await web.Ask(other, action, fields)));
            await there.Start();
            return there;
        }
    }

    [Fact]
    public async Task Cancelled_accounts_dont_use_up_the_limits_of_the_next_one()
    {
        // The server must check the gender before it creates an account. Otherwise the next account gets the same number, and has no renames left.
        for (int i = 0; i < 6; i++)
        {
            Assert.StartsWith("FAIL†The field user_gender", await Begin($"Never made {i}", new string('x', 300)));
        }

        Assert.Equal("Account successfully created", await Begin("Made after them", "male"));

        // Each call comes from a new device, so nothing stored for a device can link the failed
        // tries to the last one.
        Task<string> Begin(string name, string gender) => web.Ask(
            Guid.NewGuid().ToString(), "createNewBackupSurvival", ("user_name", name), ("user_password", "correct horse"), ("user_gender", gender));
    }

    [Fact]
    public async Task Names_that_look_alike_belong_to_one_player()
    {
        // The random number keeps the names free of those that other tests leave in the shared
        // database.
        string number = $"{Random.Shared.Next(1_000_000)}", ann = await web.NewPlayer(), ben = await web.NewPlayer();
        // The pairs differ in punctuation, case and umlaut, in l and capital I, in hiragana and
        // katakana, and in "rn" and "m". Ann takes each name in turn and so gives up the one
        // before.
        foreach (var (name, alike) in new[] { ("New.Jörgen", "new jorgen"), ("Mila", "MiIa"), ("かえで", "カエデ"), ("Bernd", "Bemd") })
        {
            Assert.Equal("OK†" + name + number, await Take(ann, name + number));

            // Refused names don't count towards the daily limit.
            for (int i = 0; i < 6; i++)
            {
                Assert.Equal("USERNAME_EXISTS", await Take(ben, alike + number));
            }
        }

        // A name that its owner has given up is free at once.
        Assert.Equal("OK†Mila" + number, await Take(ben, "Mila" + number));
        // One looks like a web address, the other like a telephone number. Players and clans must
        // both be refused such names.
        foreach (string bad in (string[])["Free-coins.com", "0171 2345678"])
        {
            Assert.StartsWith("FAIL†", await Take(ann, bad));
            Assert.StartsWith("DOUBLE-CHECK", await web.Ask(ann, "createClan", ("clan_name", bad), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));
        }

        Task<string> Take(string device, string name) => web.Ask(device, "updateUsername", ("user_name", name));
    }

    /// <summary>
    /// Look-alike letters count, so "Admln" is a title, and so does a title with more text behind
    /// it, as in "AdminRin". "Modesty" only begins like one and passes.
    /// </summary>
    [Theory]
    [InlineData("Admln", true)]
    [InlineData("M0derat0r1", true)]
    [InlineData("AdminRin", true)]
    [InlineData("Kobura Support", true)]
    [InlineData("モデレーター", true)]
    [InlineData("Modesty", false)]
    [InlineData("Dev Patel", false)]
    [InlineData("Team Player", false)]
    public async Task Only_moderators_can_have_a_title_in_their_name(string name, bool isTitle)
    {
        Assert.Equal(isTitle, Names.HasTitle(name));
        if (isTitle)
        {
            string device = await web.NewPlayer();
            await web.Change(device, static p => p.Loyalty = 100);
            Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUsername", ("user_name", name)));
            // The title stands between tags here, so the check has to look at the name without
            // them. Loyalty doesn't lift the rule either.
            Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUserNameStyled", ("newUsernameStyled", $"<b>{name}</b>")));
            Assert.StartsWith("DOUBLE-CHECK", await web.Ask(device, "createClan", ("clan_name", name), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));
        }
    }

    /// <summary>
    /// Goes from a server without mail to a confirmed address, and then tries a second account,
    /// changes of address and the limit. The steps build on each other, as the mails sent early on
    /// count at the end.
    /// </summary>
    [Fact]
    public async Task An_e_mail_address_is_confirmed_by_the_link_that_was_sent_there()
    {
        string device = await web.NewPlayer();
        Assert.StartsWith("FAIL†", await web.Ask(device, "changeEmail", ("user_email", "mira@example.org")));

        string outbox = Path.Combine(web.Folder, "outbox");
        // With a folder as its mail option, the server writes each mail there as a file, and the
        // test can read the link from it.
        await web.Restart(options => options.Mail = outbox);
        foreach (string wrong in (string[])["mira@example", "mira@example.org."])
        {
            Assert.StartsWith("FAIL†Double", await web.Ask(device, "changeEmail", ("user_email", wrong)));
        }

        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "mira@example.org")));
        string link = await LinkIn(outbox);

        Assert.Equal("0", await Confirmed());
        using var http = new HttpClient();
        // A code that was never sent must confirm nothing. The answer isn't looked at, only the
        // account afterwards.
        await http.PostAsync($"{web.Server.Address}/confirm?code={new string('0', 32)}", null, TestContext.Current.CancellationToken);
        // Opening the link shows just a button, and only the POST behind it confirms. A mail
        // program that fetches links in advance therefore changes nothing.
        Assert.Contains("<button>", await http.GetStringAsync(link, TestContext.Current.CancellationToken));
        Assert.Equal("0", await Confirmed());
        await http.PostAsync(link, null, TestContext.Current.CancellationToken);
        Assert.Equal("1", await Confirmed());
        Assert.True((await web.Profile(device)).GetProperty("af").GetBoolean());

        // An address can verify only one account.
        string second = await web.NewPlayer();
        // Capital letters don't make it a different address.
        Assert.Equal("OK", await web.Ask(second, "changeEmail", ("user_email", "MIRA@example.org")));
        await http.PostAsync(await LinkIn(outbox), null, TestContext.Current.CancellationToken);
        Assert.Equal(("1", false), ((await web.Profile(second)).GetProperty("confirmed").GetString(), (await web.Profile(second)).GetProperty("af").GetBoolean()));

        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "ü@example.org")));
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "new@example.org")));
        // Until a new address is confirmed, the profile keeps the old one and its confirmation.
        Assert.Equal(("1", "mira@example.org"), (await Confirmed(), (await web.Profile(device)).GetProperty("user_email").GetString()));

        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "newer@example.org")));
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "newest@example.org")));
        // Five mails have gone out for this account by now: to mira, ü, new, newer and newest. The
        // sixth is refused.
        Assert.StartsWith("FAIL†There were many mails", await web.Ask(device, "changeEmail", ("user_email", "last@example.org")));

        async Task<string> Confirmed() => (await web.Profile(device)).GetProperty("confirmed").GetString()!;
    }

    /// <summary>
    /// Mails go out before their codes are stored. Here two requests overlap in just that gap,
    /// after an earlier mail to tom. Of the three links only one may work, and it must confirm the
    /// address its mail was sent to.
    /// </summary>
    [Fact]
    public async Task With_two_mails_at_once_a_link_confirms_only_its_own_address()
    {
        await using var school = new WebFixture();
        string outbox = Path.Combine(school.Folder, "outbox"), tom = "tom@example.org";
        await school.Restart(options => options.Mail = outbox);
        string device = await school.NewPlayer();
        Assert.Equal("OK", await Confirm(tom));
        var answers = new List<Task<string>>();
        // While changes are held, both requests can send their mail but can't finish. They compete
        // to store their codes once the block ends.
        using (await school.HoldChanges(device))
        {
            foreach (string address in new[] { "mira@example.org", tom })
            {
                int mails = Directory.GetFiles(outbox).Length;
                answers.Add(Confirm(address));
                // Waiting for the new file makes sure that this mail has left before the next
                // request begins, and that both have left before the hold ends.
                while (Directory.GetFiles(outbox).Length == mails)
                {
                    await Task.Delay(20, TestContext.Current.CancellationToken);
                }
            }
        }

        Assert.All(await Task.WhenAll(answers), static answer => Assert.Equal("OK", answer));
        using var http = new HttpClient();
        int confirmed = 0;
        foreach (var mail in new DirectoryInfo(outbox).GetFiles())
        {
            using var answer = await http.PostAsync(await LinkOf(mail), null, TestContext.Current.CancellationToken);
            if ((await answer.Content.ReadAsStringAsync(TestContext.Current.CancellationToken)).Contains("is confirmed", StringComparison.Ordinal))
            {
                confirmed++;
                string address = (await school.Profile(device)).GetProperty("user_email").GetString()!;
                // It isn't fixed which request stores its code last, so the test compares the
                // profile with the mail's own receiver instead of expecting a certain address.
                Assert.Contains($"To: {address}", await File.ReadAllTextAsync(mail.FullName, TestContext.Current.CancellationToken), StringComparison.Ordinal);
            }
        }

        Assert.Equal(1, confirmed);

        Task<string> Confirm(string address) => school.Ask(device, "changeEmail", ("user_email", address));
    }

    [Fact]
    public async Task A_silent_mail_server_doesnt_block_the_player()
    {
        // The system accepts connections to this port, but nobody ever answers them, so only a
        // timeout can end the sending. Port 0 lets the system choose a free one.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        await using var school = new WebFixture();
        await school.Restart(options => options.Mail = $"{silent.LocalEndpoint}");
        // Set after the restart, because the Mail object belongs to the server that is now
        // running. One second keeps the test short.
        school.Server.Services.GetRequiredService<Mail>().Timeout = TimeSpan.FromSeconds(1);
        string device = await school.NewPlayer();
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 3).Select(i => school.Ask(device, "changeEmail", ("user_email", $"mira{i}@example.org"))));
        Assert.All(replies, static reply => Assert.StartsWith("FAIL†The mail could not be sent", reply));
        // After three failures at once, a further try must still report the mail server and not
        // something left over from them.
        Assert.StartsWith("FAIL†The mail could not be sent", await school.Ask(device, "changeEmail", ("user_email", "mira@example.org")));
        Assert.NotEmpty(await school.Name(device));
    }

    private static Task<string> LinkIn(string outbox) => LinkOf(new DirectoryInfo(outbox).GetFiles().MaxBy(static f => f.LastWriteTimeUtc)!);

    private static async Task<string> LinkOf(FileInfo mail)
    {
        // The mail is in quoted-printable form: "=" at a line's end joins it to the next, and
        // "=3D" stands for "=". The joints must go first. Otherwise "=3D" before a real line break
        // would turn into a joint and swallow the break.
        string text = await File.ReadAllTextAsync(mail.FullName);
        return Regex.Match(text.Replace("=\r\n", "").Replace("=3D", "="), "http://.*code=[0-9a-f-]+").Value;
    }

    /// <summary>
    /// The server may take a moment to close a connection, so this asks up to 100 times, a tenth of
    /// a second apart. If the connection survives for those ten seconds or so, it returns normally
    /// and the caller's ThrowsAnyAsync fails.
    /// </summary>
    private static async Task KeepAsking(RawClient there)
    {
        for (int i = 0; i < 100; i++)
        {
            await there.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
    }

    /// <summary>Empty if SQLite has deleted the file meanwhile.</summary>
    private static async Task<byte[]> ReadShared(string file)
    {
        try
        {
            // The running server has the database open for writing, and without
            // FileShare.ReadWrite the file could not be opened beside it on Windows.
            await using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            byte[] bytes = new byte[stream.Length];
            await stream.ReadExactlyAsync(bytes);
            return bytes;
        }
        catch (FileNotFoundException)
        {
            return [];
        }
    }
}
