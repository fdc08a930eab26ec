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
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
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

public sealed class AccountTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>Or some who take another one all the time would keep everybody's changes waiting for seconds where many play.</summary>
    [Fact]
    public async Task Names_are_found_at_once_among_those_of_all_players()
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

        Assert.InRange(times.Min(), 0d, 100d);
        await web.Change(ann, static (_, db) => db.Players.Where(static p => p.NameKey.StartsWith("crowd ")).ExecuteDelete());
    }

    [Fact]
    public async Task A_device_keeps_its_account_when_the_server_restarts()
    {
        string device = await web.NewPlayer();
        string name = await web.Name(device);
        await web.Restart();
        Assert.Equal(name, await web.Name(device));
        Assert.NotEqual(name, await web.Name(await web.NewPlayer()));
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
        var made = Enumerable.Range(0, 3000).Select(_ => names.Make(language)).ToList();
        Assert.All(made, name => Assert.True(Names.IsAllowed(name) && !wording.IsBadName(name), name));
        Assert.Equal(language == "en", made.Any(static n => n.StartsWith("Sunny", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task A_call_token_is_signed_by_the_server_for_the_asking_player()
    {
        string device = await web.NewPlayer();
        string reply = await web.Ask(device, "getMultiplayerJWTToken", ("RPC", "RPC_Wave"), ("iA", "7"), ("userName", "Somebody"));
        var token = JsonSerializer.Deserialize<SignedToken>(reply)!;
        using var key = RSA.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String((await web.Ask(null, "getSigningKey")).Split('†')[1]), out _);
        Assert.True(key.VerifyData(
            Encoding.UTF8.GetBytes(token.jwtData), Convert.FromBase64String(token.jwtSignature), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1));

        var data = JsonDocument.Parse(Convert.FromBase64String(token.jwtData)).RootElement;
        Assert.Equal(await web.Name(device), data.GetProperty("userName").GetString());
        Assert.True(data.GetProperty("oneTimeToken").GetBoolean());
    }

    [Fact]
    public async Task An_account_with_a_password_can_be_used_from_another_device_and_left_again()
    {
        string home = await web.NewPlayer(), guest = await web.NewPlayer();
        string guestName = await web.Name(guest);
        string name = "Mira" + Random.Shared.Next(1_000_000);
        (string, string)[] login = [("user_name", name), ("user_password", "correct horse")];

        Assert.StartsWith("FAIL†", await web.Ask(home, "logmeout"));
        Assert.Equal("Account successfully created", await web.Ask(home, "createNewBackupSurvival", [.. login, ("user_gender", "male")]));
        Assert.Equal("Username already exists", await web.Ask(guest, "createNewBackupSurvival", login));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "wrong")));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(guest, "loginSurvival", ("user_name", guestName), ("user_password", "")));
        Assert.Equal("OK", await web.Ask(guest, "loginSurvival", login));
        Assert.Equal(name, await web.Name(guest));

        // Nobody could log in to the guest's own account again, so a second one doesn't take its place.
        Assert.Equal("Account successfully created", await web.Ask(guest, "createNewBackupSurvival", ("user_name", "Second" + name), ("user_password", "correct horse")));
        Assert.Equal("OK", await web.Ask(guest, "logmeout"));
        Assert.Equal(guestName, await web.Name(guest));
    }

    [Fact]
    public async Task Who_logs_in_with_a_weak_password_of_old_times_is_asked_for_a_better_one()
    {
        string home = await web.NewPlayer(), guest = await web.NewPlayer(), name = await web.Name(home);
        string hash = web.Server.Services.GetRequiredService<IPasswordHasher<Player>>().HashPassword(null!, "password1");
        await web.Change(home, player => player.PasswordHash = hash);
        Assert.Equal("OK", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "password1")));
        Assert.Contains("guess your password", await web.Ask(home, "getLogs"));
    }

    [Theory]
    [InlineData("abc123")]
    [InlineData("1234qwer")]
    [InlineData("princess2014")]
    [InlineData("Hello12345")]
    [InlineData("Minecraft2014")]
    [InlineData("Capybara2014")]
    [InlineData("mila123")]
    [InlineData("2014Mila!")]
    [InlineData("milamila")]
    [InlineData("Mila_7b")]
    [InlineData("Mila58228")]
    [InlineData("SunnyOtter48213")]
    [InlineData("otter.sunny")]
    [InlineData("Sunny Mila 12")]
    [InlineData("i love you")]
    [InlineData("Mädchen2014")]
    [InlineData("snowman7")]
    [InlineData("14.5.2013")]
    [InlineData("m1necraft")]
    [InlineData("koburapassword")]
    [InlineData("yuzuki2014")]
    [InlineData("Syota12")]
    [InlineData("zimtstern7")]
    [InlineData("alim123")]
    [InlineData("schneefee")]
    [InlineData("mila rides a cloud", false)]
    [InlineData("princess of rain", false)]
    [InlineData("dragon8530417", false)]
    [InlineData("0176 2019 4820", false)]
    public void A_password_is_no_word_that_others_try_on_many_players_nor_the_name_nor_a_birthday(string password, bool isWeak = true) =>
        Assert.Equal(isWeak, Passwords.IsWeak(password, ["Mila_7b", "SunnyOtter48213", "ゆずき", "ショウタちゃん", "Zimtsternchen", "Schn33f3e"]));

    [Fact]
    public async Task No_password_is_what_others_read_of_the_player()
    {
        string device = await web.NewPlayer();
        await web.Change(device, static (p, db) =>
        {
            (p.Status, p.AboutMe) = ("<color=red>Wolkenreiterin</color>!", "My hamster is called Knusperflocke");
            db.AddRange(
                new CardAccount { PlayerId = p.Id, StyledName = "<b>Quarkkeulchen</b>" },
                new HatchedPet { PlayerId = p.Id, Name = "Schnurzel" },
                new ClanMember { PlayerId = p.Id, Clan = new Clan { Name = "Grottenolme", NameKey = "grottenolme", ShortName = "GRO", Flag = 1 } });
        });
        foreach (string password in (string[])["wolkenreiterin1", "knusperflocke", "Quarkkeulchen", "schnurzel!", "grottenolme"])
        {
            Assert.StartsWith("FAIL†Others guess", await web.Ask(device, "changePassword", ("user_password", password)));
        }
    }

    [Fact]
    public async Task Who_chooses_many_weak_passwords_has_a_good_one_without_waiting()
    {
        string home = await web.NewPlayer();
        foreach (string weak in (string[])["blume77", "dino2013", "pferde123", "fussball10", "mama2014", "katzekatze"])
        {
            Assert.StartsWith("FAIL†Others guess", await web.Ask(home, "changePassword", ("user_password", weak)), StringComparison.Ordinal);
        }

        Assert.Equal("OK", await web.Ask(home, "changePassword", ("user_password", "blume katze")));
    }

    [Fact]
    public async Task A_new_password_logs_out_who_knew_the_old_one()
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

        string token = (await web.Ask(thief, "getRoomsToken")).Split('†')[1];
        await using RawClient there = new(web.Server.Address, token), again = new(web.Server.Address, token);
        await there.Start();
        Assert.Equal(RoomRefusal.None, await there.Ask(nameof(IRoomsHub.EnterLobby), "thieves QZ"));

        // One is in a room since before they logged out by themselves.
        await using RawClient hidden = new(web.Server.Address, (await web.Ask(gone, "getRoomsToken")).Split('†')[1]);
        await hidden.Start();
        Assert.Equal("OK", await web.Ask(gone, "logmeout"));

        Assert.Equal("OK", await web.Ask(home, "changePassword", ("user_password", "battery staple")));
        await Assert.ThrowsAnyAsync<Exception>(again.Start);
        await Assert.ThrowsAnyAsync<Exception>(() => Stay(there));
        await Assert.ThrowsAnyAsync<Exception>(() => Stay(hidden));
        Assert.Equal((name, thiefName), (await web.Name(home), await web.Name(thief)));
        Assert.StartsWith("FAIL†", await web.Ask(friend, "getSpins"));
    }

    [Fact]
    public async Task Who_knows_the_password_of_somebody_who_logs_out_and_in_again_does_not_lock_them_out()
    {
        string home = await web.NewPlayer(), thief = await web.NewPlayer(), name = await web.Name(home);
        (string, string)[] login = [("user_name", name), ("user_password", "correct horse")];
        await web.Ask(home, "changePassword", login);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal("OK", await web.Ask(home, "logmeout"));

            // With an account that the device gets meanwhile, and without one.
            _ = i == 0 ? await web.Ask(home, "checkConnectionMultiplayer") : "";
            Assert.Equal("OK", await web.Ask(home, "loginSurvival", login));
            Assert.Equal("OK", await web.Ask(thief, "loginSurvival", login));
            await web.EndWaits(home);
            Assert.Equal("OK", await web.Ask(thief, "changePassword", ("user_password", "battery staple")));
            Assert.Equal(name, await web.Name(home));
            Assert.Equal("OK", await web.Ask(home, "changePassword", login));
            Assert.NotEqual(name, await web.Name(thief));
        }
    }

    [Fact]
    public async Task Who_chooses_a_password_again_because_the_answer_was_lost_is_not_told_that_theirs_is_wrong()
    {
        string home = await web.NewPlayer();
        await web.Ask(home, "changePassword", ("user_password", "correct horse"));
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal("OK", await web.Ask(home, "changePassword", ("user_password", "battery staple"), ("old_password", "correct horse")));
        }
    }

    /// <summary>A friend has chosen another password and logged out, and plays on with the account at home.</summary>
    [Fact]
    public async Task Who_was_alone_with_somebodys_open_game_doesnt_keep_their_account()
    {
        string home = await web.NewPlayer(), friend = await web.NewPlayer(), name = await web.Name(home);
        (string, string) own = ("user_password", "correct horse"), theirs = ("user_password", "battery staple"), next = ("user_password", "purple teapot");
        Assert.Equal("OK", await web.Ask(home, "changePassword", own));
        Assert.Equal("OK", await web.Ask(home, "changePassword", next));
        Assert.Equal("OK", await web.Ask(home, "changePassword", theirs, ("old_password", next.Item2)));
        Assert.Equal(2, Regex.Count(await web.Ask(home, "getLogs"), "has chosen another password"));
        Assert.StartsWith("LATER†", await web.Ask(home, "deleteAccount"));
        Assert.Equal("OK", await web.Ask(home, "logmeout"));
        Assert.NotEqual(name, await web.Name(home));
        Assert.Equal("OK", await web.Ask(friend, "loginSurvival", ("user_name", name), theirs));

        // What the owner knows still counts here, and until they know of it nowhere else.
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(await web.NewPlayer(), "loginSurvival", ("user_name", name), own));
        Assert.Equal("OK", await web.Ask(home, "loginSurvival", ("user_name", name), own));
        Assert.Equal("OK", await web.Ask(home, "changePassword", next, ("old_password", own.Item2)));
        Assert.Equal((name, false), (await web.Name(home), await web.Name(friend) == name));

        // Who has given the old one is rid of it at once.
        Assert.Equal("OK", await web.Ask(home, "logmeout"));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(home, "loginSurvival", ("user_name", name), own));
        Assert.Equal("OK", await web.Ask(home, "loginSurvival", ("user_name", name), next));
    }

    [Theory]
    [InlineData("a classmate at the open game")]
    [InlineData("a judge")]
    public async Task Who_was_given_another_name_still_comes_in_with_the_one_that_they_know(string byWhom)
    {
        string home = await web.NewPlayer(), judge = await web.NewPlayer(), name = await web.Name(home);
        (string, string)[] login = [("user_name", name), ("user_password", "correct horse")];
        Assert.Equal("OK", await web.Ask(home, "changePassword", login));
        if (byWhom == "a judge")
        {
            await web.Change(judge, static p => p.Role = "Admin");
            string number = (await web.Profile(home)).GetProperty("accountNumber").ToString();
            Assert.Equal("OK", await web.Ask(judge, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.NewName}")));
        }
        else
        {
            Assert.StartsWith("OK", await web.Ask(home, "updateUsername", ("user_name", "Other " + name)));

            // Friends read it on the player's page.
            Assert.StartsWith("FAIL†Others guess", await web.Ask(home, "changePassword", ("user_password", name)));
            Assert.Equal("OK", await web.Ask(home, "forgetOldNames"));
        }

        string called = await web.Name(home);
        Assert.Equal("OK", await web.Ask(home, "logmeout"));
        foreach (string device in (string[])[home, await web.NewPlayer()])
        {
            Assert.Equal("OK", await web.Ask(device, "loginSurvival", login));
            Assert.Equal(called, await web.Name(device));
        }

        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(judge, "loginSurvival", login[0], ("user_password", "wrong")));

        // Nor do others keep them out at home who have borne it since.
        Assert.Equal("OK", await web.Ask(home, "logmeout"));
        for (int i = 0; i < 3; i++)
        {
            await web.Change(await web.NewPlayer(), (p, db) => db.Add(new OldName { PlayerId = p.Id, Name = name, Read = Names.Read(name), Until = DateTime.UtcNow }));
        }

        Assert.Equal("OK", await web.Ask(home, "loginSurvival", login));
    }

    [Fact]
    public async Task Nobody_is_refused_who_logs_in_twice_at_the_same_moment()
    {
        // All logins of a network count together.
        await using var school = new WebFixture();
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
    public async Task Who_guesses_a_classmates_password_works_for_it_and_never_keeps_them_waiting_where_they_play()
    {
        // All logins of a network count together.
        await using var school = new WebFixture();
        await school.Restart();
        string home = await school.NewPlayer(), thief = await school.NewPlayer(), answer = "";
        (string, string)[] login = [("user_name", await school.Name(home)), ("user_password", "correct horse")];
        Assert.Equal(("OK", "OK"), (await school.Ask(home, "changePassword", login), await school.Ask(home, "logmeout")));
        for (int i = 0; i < 11; i++)
        {
            answer = await school.Ask(thief, "loginSurvival", login[0], ("user_password", $"guess {i}"));
        }

        Assert.StartsWith(Effort.Wanted, answer);
        Assert.Equal("OK", await school.Ask(home, "loginSurvival", login));
    }

    /// <summary>They play at school in each break, where somebody has seen the password.</summary>
    [Fact]
    public async Task Who_logs_in_and_out_all_day_still_reads_of_somebody_else()
    {
        string home = await web.NewPlayer(), school = await web.NewPlayer(), thief = await web.NewPlayer();
        (string, string)[] login = [("user_name", await web.Name(home)), ("user_password", "correct horse")];
        Assert.Equal("OK", await web.Ask(home, "changePassword", login));
        for (int i = 0; i < 4; i++)
        {
            Assert.Equal(("OK", "OK"), (await web.Ask(school, "loginSurvival", login), await web.Ask(school, "logmeout")));
        }

        await web.Ask(home, "seenMessageLogAll");
        Assert.Equal("OK", await web.Ask(thief, "loginSurvival", login));
        Assert.Equal("OK†1", await web.Ask(home, "checkLogs"));
    }

    [Theory]
    [InlineData("logmeout", "OK")]
    [InlineData("createNewBackupSurvival", "Account successfully created")]
    public async Task Where_somebody_was_once_a_guest_their_account_stays_theirs(string leaving, string left)
    {
        string home = await web.NewPlayer(), friends = await web.NewPlayer();
        (string, string)[] login = [("user_name", await web.Name(home)), ("user_password", "correct horse")];
        Assert.Equal("OK", await web.Ask(home, "changePassword", login));
        Assert.Equal("OK", await web.Ask(friends, "loginSurvival", login));
        Assert.Equal(left, await web.Ask(friends, leaving, ("user_name", "Guest of somebody"), ("user_password", "other staple")));
        await web.Ask(home, "seenMessageLogAll");

        // The friend has seen the password, and comes in from there weeks later.
        await Pass(home, days: 20);
        Assert.Equal("OK", await web.Ask(friends, "loginSurvival", login));
        Assert.Equal("OK†1", await web.Ask(home, "checkLogs"));
        Assert.StartsWith("FAIL†You came in with the password", await Change());

        // A machine on which somebody logs in and out each day becomes theirs all the same.
        Assert.Equal("OK", await web.Ask(friends, "logmeout"));
        await Pass(home, days: 1);
        Assert.Equal("OK", await web.Ask(friends, "loginSurvival", login));
        await Pass(home, days: 5);
        Assert.Equal(("OK†1", "OK"), (await web.Ask(home, "checkLogs"), await Change()));

        // It stays theirs also with the password that they have chosen there.
        Assert.Equal("OK", await web.Ask(friends, "logmeout"));
        Assert.Equal("OK", await web.Ask(friends, "loginSurvival", login[0], ("user_password", "battery staple")));
        Assert.Equal("OK", await Change());

        Task<string> Change() => web.Ask(friends, "changePassword", ("user_password", "battery staple"));
    }

    /// <summary>The friend has lent the machine, and logs in and out of the own account as usual.</summary>
    [Fact]
    public async Task Who_has_made_an_account_where_a_friend_has_theirs_finds_nobody_in_it_before_they_are_home()
    {
        string friends = await web.NewPlayer(), home = await web.NewPlayer();
        (string, string)[] friend = [("user_name", await web.Name(friends)), ("user_password", "correct horse")];
        Assert.Equal(("OK", "OK"), (await web.Ask(friends, "changePassword", friend), await web.Ask(friends, "logmeout")));
        string name = await web.Name(friends);
        (string, string)[] guest = [("user_name", name), ("user_password", "battery staple")];
        Assert.Equal(("OK", "OK"), (await web.Ask(friends, "changePassword", guest), await web.Ask(friends, "loginSurvival", friend)));
        Assert.Equal("OK", await web.Ask(friends, "logmeout"));
        Assert.NotEqual(name, await web.Name(friends));
        Assert.Equal("OK", await web.Ask(home, "loginSurvival", guest));

        // Weeks later somebody comes in from there who has seen the password.
        await Pass(home, days: 20);
        await web.Ask(home, "seenMessageLogAll");
        Assert.Equal("OK", await web.Ask(friends, "loginSurvival", guest));
        Assert.StartsWith("LATER", await web.Ask(friends, "deleteAccount"));
        Assert.StartsWith("FAIL†You came in with the password", await web.Ask(friends, "changePassword", friend));
        Assert.NotEqual("OK†0", await web.Ask(home, "checkLogs"));
        Assert.Equal("OK", await web.Ask(home, "changePassword", friend));
        Assert.Equal((name, false), (await web.Name(home), await web.Name(friends) == name));
    }

    [Theory]
    [InlineData("logmeout", true)]
    [InlineData("deleteAccount", false)]
    [InlineData("changePassword", false)]
    public async Task Who_has_made_an_account_at_a_friends_and_plays_at_home_finds_nobody_in_it(string leaving, bool isThere)
    {
        string friends = await web.NewPlayer(), there = await web.NewPlayer(), home = await web.NewPlayer(), name = await web.Name(there);
        (string, string)[] friend = [("user_name", await web.Name(friends)), ("user_password", "correct horse")],
            guest = [("user_name", name), ("user_password", "battery staple")];
        Assert.Equal(("OK", "OK"), (await web.Ask(friends, "changePassword", friend), await web.Ask(there, "changePassword", guest)));

        // The friend takes their place, and they go on at home.
        Assert.Equal(("OK", "OK"), (await web.Ask(there, "loginSurvival", friend), await web.Ask(home, "loginSurvival", guest)));
        Assert.StartsWith("OK", await web.Ask(isThere ? there : friends, leaving, ("user_password", "other staple"), ("old_password", "correct horse")));
        Assert.NotEqual(name, await web.Name(there));
        Assert.Equal(name, await web.Name(home));

        // They come back with the password, and it is theirs there as before.
        Assert.Equal(("OK", "OK"), (await web.Ask(there, "loginSurvival", guest), await web.Ask(there, "changePassword", guest)));
    }

    /// <summary>All changes wait meanwhile.</summary>
    [Fact]
    public async Task To_delete_an_account_takes_no_longer_where_many_rooms_were_opened()
    {
        string host = await web.NewPlayer();
        await web.Change(host, static (player, db) => db.Database.ExecuteSql(
            $"""
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 500000)
            INSERT INTO "RoomNames" ("Name", "PlayerId", "Given") SELECT 'Room ' || i, {player.Id}, {DateTime.UtcNow.AddHours(-1)} FROM n
            """));
        var took = TimeSpan.MaxValue;
        for (int i = 1; i <= 4; i++)
        {
            string guest = await web.NewPlayer();
            await web.Change(guest, (player, db) => db.Add(new RoomName { Name = $"Room {i}", PlayerId = player.Id, Given = DateTime.UtcNow }));
            long start = Stopwatch.GetTimestamp();
            Assert.StartsWith("OK†", await web.Ask(guest, "deleteAccount"));
            took = TimeSpan.FromTicks(Math.Min(took.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
        }

        Assert.InRange(took.TotalMilliseconds, 0, 150);

        // Nobody is taken for who opened a room before them.
        await web.Change(host, static (_, db) => Assert.Equal(500_000 - 4, db.RoomNames.ExecuteDelete()));
    }

    [Fact]
    public async Task A_deleted_account_is_gone_and_its_guests_return_home()
    {
        string device = await web.NewPlayer(), guest = await web.NewPlayer();
        string name = await web.Name(device), guestName = await web.Name(guest);
        await web.Ask(device, "changePassword", ("user_password", "correct horse"));
        await web.Ask(device, "incrementHug");
        Assert.Equal("OK", await web.Ask(guest, "loginSurvival", ("user_name", name), ("user_password", "correct horse")));

        // Who has logged out and in again has no other account to return to.
        Assert.Equal("OK", await web.Ask(device, "logmeout"));
        Assert.Equal("OK", await web.Ask(device, "loginSurvival", ("user_name", name), ("user_password", "correct horse")));
        await using RawClient there = new(web.Server.Address, (await web.Ask(device, "getRoomsToken")).Split('†')[1]);
        await there.Start();
        await there.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
        Assert.StartsWith("OK†", await web.Ask(device, "deleteAccount", ("old_password", "correct horse")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "getSpins"));
        Assert.Equal(guestName, await web.Name(guest));
        Assert.Equal("CREATING_PROFILE", (await web.Ask(device, "checkConnectionMultiplayer")).Split('†')[0]);

        // In a room nobody could complain about them any more.
        await Assert.ThrowsAnyAsync<Exception>(() => Stay(there));
    }

    [Fact]
    public async Task Who_stands_at_the_door_of_the_rooms_is_banned_logged_out_and_deleted_like_all_others()
    {
        string home = await web.NewPlayer(), thief = await web.NewPlayer(), judge = await web.NewPlayer();
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Ask(home, "changePassword", ("user_password", "correct horse"));
        await web.Ask(thief, "loginSurvival", ("user_name", await web.Name(home)), ("user_password", "correct horse"));

        string number = (await web.Profile(home)).GetProperty("accountNumber").GetRawText();
        await using var banned = await Connect(home, judge, "decideAboutPlayer", ("player", number), ("verdict", $"{(int)Verdict.Ban}"));
        await banned.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
        Assert.Equal(RoomRefusal.Banned, await banned.Ask(nameof(IRoomsHub.Create), new RoomRequest("Ghosts", 4, "", true, true, [], [])));

        await using var loggedOut = await Connect(thief, home, "changePassword", ("user_password", "battery staple"));
        await Assert.ThrowsAnyAsync<Exception>(() => Stay(loggedOut));
        await using var deleted = await Connect(home, home, "deleteAccount", ("old_password", "correct horse"));
        await Assert.ThrowsAnyAsync<Exception>(() => Stay(deleted));

        async Task<RawClient> Connect(string device, string other, string action, params (string, string)[] fields)
        {
            var there = new RawClient(
                web.Server.Address, (await web.Ask(device, "getRoomsToken")).Split('†')[1], async () => Assert.StartsWith("OK", await web.Ask(other, action, fields)));
            await there.Start();
            return there;
        }
    }

    [Fact]
    public async Task Where_somebody_has_made_many_accounts_others_still_get_one_for_some_work()
    {
        await using var busy = new WebFixture();
        await busy.Restart(static options => options.AccountsPerHour = 1);
        await busy.NewPlayer();
        string device = new('7', 64);
        string[] wanted = (await busy.Ask(device, "checkConnectionMultiplayer")).Split('†');
        Assert.Equal(Effort.Wanted, wanted[0]);

        (string, string) answer = (Effort.Field, Effort.Make(wanted[2]));
        Assert.StartsWith(Effort.Wanted, await busy.Ask(new('8', 64), "checkConnectionMultiplayer", answer));
        Assert.StartsWith("CREATING_PROFILE", await busy.Ask(device, "checkConnectionMultiplayer", answer));

        await busy.Ask(device, "deleteAccount");
        Assert.StartsWith(Effort.Wanted, await busy.Ask(device, "checkConnectionMultiplayer", answer));
        Assert.StartsWith("CREATING_PROFILE", await busy.Ask(device, "checkConnectionMultiplayer", (Effort.Field, Effort.Make(wanted[2]))));
    }

    [Fact]
    public async Task Nobody_uses_up_what_the_next_new_player_may_do()
    {
        // Accounts that are undone leave their number to the next one.
        for (int i = 0; i < 6; i++)
        {
            Assert.StartsWith("FAIL†The field user_gender", await Begin($"Never made {i}", new string('x', 300)));
        }

        Assert.Equal("Account successfully created", await Begin("Made after them", "male"));

        Task<string> Begin(string name, string gender) => web.Ask(
            Guid.NewGuid().ToString(), "createNewBackupSurvival", ("user_name", name), ("user_password", "correct horse"), ("user_gender", gender));
    }

    [Fact]
    public async Task A_name_belongs_to_one_player_whatever_its_case()
    {
        string taken = await web.Name(await web.NewPlayer());
        string device = await web.NewPlayer();
        foreach (string upper in Enumerable.Repeat(taken.ToUpperInvariant(), 6))
        {
            // However often it fails, the player still gets one that is free.
            Assert.Equal("USERNAME_EXISTS", await web.Ask(device, "updateUsername", ("user_name", upper)));
        }

        // Nobody's changes wait for whoever tries taken ones.
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            Assert.Equal("USERNAME_ALRADY_EXISTS", await web.Ask(device, "changeUsername", ("user_name", taken)));
            Assert.StartsWith(
                "FAIL†Somebody else", await web.Ask(device, "updateUserNameStyled", ("newUsernameStyled", taken)).WaitAsync(TimeSpan.FromSeconds(20)), StringComparison.Ordinal);
        }

        foreach (string alike in (string[])[$"<b>{taken}</b>", $"~{taken}!", "\u0410nna"])
        {
            Assert.StartsWith("FAIL†Somebody else", await web.Ask(device, "updateUserNameStyled", ("newUsernameStyled", alike)));
        }

        foreach (string bad in (string[])["Free-coins.com", "Free-coins.gg", "0171 2345678"])
        {
            Assert.StartsWith("FAIL†This looks like", await web.Ask(device, "updateUsername", ("user_name", bad)));
            Assert.StartsWith("DOUBLE-CHECK", await web.Ask(device, "createClan", ("clan_name", bad), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));
        }

        string number = "-" + Random.Shared.Next(1_000_000);
        string wanted = "New.Jörgen" + number;
        Assert.Equal("OK†" + wanted, await web.Ask(device, "updateUsername", ("user_name", wanted)));
        Assert.Equal(wanted, await web.Name(device));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "new.jorgen" + number)));

        Assert.StartsWith("OK†", await web.Ask(device, "updateUsername", ("user_name", "Mila" + number)));
        foreach (string alike in (string[])["MiIa" + number, "M.il-a_" + number[1..], "MILA " + number[1..].Replace('0', 'O')])
        {
            Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", alike)));
        }

        foreach (var (own, alike) in new[]
        {
            ("Bella", "ßella"), ("Weiß", "WeiB"), ("Dana", "0ana"), ("Sandy", "Sancly"), ("Nicla", "Nida"), ("Ben8", "BenB"), ("AnnS", "Ann5"), ("Zoe", "2oe"), ("Olga", "Qlqa"),
            ("Marie", "IVlarie"), ("Minna", "Mirma"), ("Jörg Müller", "Joerg Mueller"), ("Änne Mueller", "Aenne Müller"), ("Strauss", "Strauß"),
            ("Lilly", "LiIlly"),
        })
        {
            Assert.StartsWith("OK†", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", own + number)));
            Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", alike + number)));
        }

        foreach (string other in (string[])["Gwen", "Owen", "Joe", "Jo", "Michael", "Michal"])
        {
            Assert.Equal("OK†" + other + number, await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", other + number)));
        }

        // A name that somebody only tried is free again. Whoever takes one that somebody had for long would pass for them.
        Assert.Equal("OK†" + wanted, await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", wanted)));
        await web.Change(device, static (player, db) => db.Set<OldName>().Where(n => n.PlayerId == player.Id).ToList().ForEach(static n => n.Until = n.Until.AddDays(-2)));
        Assert.StartsWith("OK†", await web.Ask(device, "updateUsername", ("user_name", "Later" + number)));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "Mila" + number)));

        string kana = "かえで" + Random.Shared.Next(1_000_000);
        Assert.Equal("OK†" + kana, await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", kana)));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", kana.Replace("かえで", "カ工デ"))));
        Assert.Equal("OK†ボニータ" + number[1..], await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "ボニータ" + number[1..])));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "ポニータ" + number[1..])));
        Assert.Equal("OK†未オ荻干ン雪潤" + number[1..], await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "未オ荻干ン雪潤" + number[1..])));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "末才萩千ソ雷澗" + number[1..])));
        Assert.StartsWith("FAIL†The game can't draw", await web.Ask(await web.NewPlayer(), "updateUsername", ("user_name", "莉子")));
    }

    [Fact]
    public async Task Who_tries_another_name_for_a_moment_gets_the_one_back_that_she_has_had_since_the_morning()
    {
        string ann = await web.NewPlayer(), number = $"{Random.Shared.Next(1_000_000)}";
        Assert.StartsWith("OK†", await Take(ann, "Morning"));
        await Pass(1);
        Assert.StartsWith("OK†", await Take(ann, "Noon"));
        Assert.Equal("USERNAME_EXISTS", await Take(await web.NewPlayer(), "Morning"));
        Assert.StartsWith("OK†", await Take(ann, "Morning"));
        Assert.StartsWith("OK†", await Take(ann, "Noon"));
        await Pass(1);
        Assert.StartsWith("OK†", await Take(await web.NewPlayer(), "Morning"));

        Task<string> Take(string device, string name) => web.Ask(device, "updateUsername", ("user_name", name + number));
        Task Pass(int hours) => web.Change(ann, (her, db) => db.Set<OldName>().Where(n => n.PlayerId == her.Id).ToList().ForEach(n => n.Until = n.Until.AddHours(-hours)));
    }

    [Fact]
    public async Task Nobody_passes_for_somebody_who_has_deleted_the_account()
    {
        string number = $"{Random.Shared.Next(1_000_000)}", other = await web.NewPlayer();
        foreach (var (name, days) in new[] { ("Tried", 0), ("Jörg", 2), ("Ann", 2) })
        {
            string device = await web.NewPlayer();
            Assert.StartsWith("OK†", await web.Ask(device, "updateUsername", ("user_name", name + number)));
            await web.Change(device, (player, db) => db.Set<OldName>().Single(n => n.PlayerId == player.Id).Until -= TimeSpan.FromDays(days));
            Assert.StartsWith("OK†", await web.Ask(device, "deleteAccount"));
        }

        Assert.Equal("USERNAME_EXISTS", await web.Ask(other, "updateUsername", ("user_name", "Ann" + number)));
        Assert.Equal("USERNAME_EXISTS", await web.Ask(other, "updateUsername", ("user_name", "Joerg" + number)));
        Assert.StartsWith("OK†", await web.Ask(other, "updateUsername", ("user_name", "Tried" + number)));
        await web.Change(other, (_, db) => db.Set<OldName>().Single(n => n.Read == Names.Read("Ann" + number)).Until -= TimeSpan.FromDays(30));
        Assert.StartsWith("OK†", await web.Ask(other, "updateUsername", ("user_name", "Ann" + number)));
    }

    [Theory]
    [InlineData("Admln")]
    [InlineData("M0derat0r1")]
    [InlineData("Admin Rin")]
    [InlineData("AdminRin")]
    [InlineData("4dmin")]
    [InlineData("Moderador")]
    [InlineData("運営")]
    [InlineData("モデレーター")]
    public async Task Nobody_reads_like_somebody_who_looks_after_the_game(string name)
    {
        string device = await web.NewPlayer();
        await web.Change(device, static p => p.Loyalty = 100);
        Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUsername", ("user_name", name)));
        Assert.StartsWith("DOUBLE-CHECK", await web.Ask(device, "createClan", ("clan_name", name), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));

        Assert.StartsWith("FAIL†", await web.Ask(device, "updateUserNameStyled", ("newUsernameStyled", $"<b>{name}</b>")));

        // In a status stand all letters, also the Russian ones, and all signs.
        Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUserStatus", ("user_status", $"★{name}/Help")));
        Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUserStatus", ("user_status", name.Replace('A', '\u0410').Replace('M', '\u041C'))));
        Assert.StartsWith("DOUBLE-CHECK", await web.Ask(device, "createClan", ("clan_name", "Night Cats"), ("clan_abbreviation", "Dev"), ("clan_flag", "1")));
    }

    [Theory]
    [InlineData("Mod Rin", true)]
    [InlineData("Support Team", true)]
    [InlineData("KoburaHelp2", true)]
    [InlineData("Game Deve1oper", true)]
    [InlineData("GameMaster", true)]
    [InlineData("Game Support", true)]
    [InlineData("ゲームサポート", true)]
    [InlineData("Radio Escolar", true)]
    [InlineData("Safety Team Rin", true)]
    [InlineData("Customer Service", true)]
    [InlineData("gam3owner7", true)]
    [InlineData("Sicherheitsteam", true)]
    [InlineData("Offizieller Account", true)]
    [InlineData("サポートセンター", true)]
    [InlineData("Account Recovery", true)]
    [InlineData("Equipo de Seguridad", true)]
    [InlineData("お客様センター", true)]
    [InlineData("菅理者", true)]
    [InlineData("運宮チーム", true)]
    [InlineData("Modesty of Team 4", false)]
    [InlineData("Dev Patel", false)]
    [InlineData("Dev7", false)]
    [InlineData("Team Player", false)]
    [InlineData("宮本連", false)]
    public void No_player_has_such_a_title_beside_another_name(string name, bool isOfStaff) => Assert.Equal(isOfStaff, Names.IsNameOfStaff(name));

    [Theory]
    [InlineData("Kobura Support", true)]
    [InlineData("Kobura Support: come in", true)]
    [InlineData("Kobura Hilfe", true)]
    [InlineData("Equipo de Kobura", true)]
    [InlineData("The Kobura Team", true)]
    [InlineData("Das Support-Team", true)]
    [InlineData("The Team", false)]
    [InlineData("Our Kobura Fans", false)]
    [InlineData("Unser Kobura Server", false)]
    [InlineData("Password help", true)]
    [InlineData("Kundendienst", true)]
    [InlineData("サポート", true)]
    [InlineData("Kobura 2", false)]
    [InlineData("Kobura Server", false)]
    [InlineData("Kobura Party", false)]
    [InlineData("Kobura: Team Blue", false)]
    [InlineData("Game Center", false)]
    [InlineData("Security Team", false)]
    [InlineData("Support your cats", false)]
    public void No_room_seems_to_be_where_the_makers_help(string name, bool isOfStaff) => Assert.Equal(isOfStaff, Names.IsThingOfStaff(name));

    [Fact]
    public async Task Who_no_longer_looks_after_the_game_no_longer_seems_to()
    {
        string device = await web.NewPlayer(), other = await web.NewPlayer(), otherName = await web.Name(other);
        await web.Change(device, static p => p.Role = "Admin");
        Assert.StartsWith("OK", await web.Ask(device, "updateUsername", ("user_name", "Admin Rin")));
        Assert.Equal("OK", await web.Ask(device, "changePassword", ("user_password", "correct horse")));
        Assert.StartsWith("OK", await web.Ask(device, "updateUserStatus", ("user_status", "Moderator")));
        Assert.StartsWith("OK", await web.Ask(device, "updateRune", ("user_rune", "1000")));
        await web.Ask(other, "updateUserStatus", ("user_status", "Hello"));
        await web.Change(other, static (p, db) => db.Players.Where(o => o.Id == p.Id).ExecuteUpdate(static set => set.SetProperty(static o => o.NameRead, "as once")));
        await web.Change(other, static (p, db) => db.Add(new OldName { PlayerId = p.Id, Name = "", Read = "quinn", Until = DateTime.UtcNow }));
        await web.Restart();
        await web.Change(other, static (p, db) => Assert.Equal(
            (Names.Read(p.Name), Names.Read("Quinn")), (p.NameRead, db.Set<OldName>().Single(n => n.PlayerId == p.Id).Read)));
        string name = await web.Name(device);
        Assert.False(Names.IsOfStaff(name), name);
        Assert.StartsWith("OK†††", await web.Ask(other, "getPresence", ("user_name", name)));
        Assert.StartsWith("OK††Hello†", await web.Ask(device, "getPresence", ("user_name", otherName)));
        Assert.Equal("OK", await web.Ask(await web.NewPlayer(), "loginSurvival", ("user_name", "Admin Rin"), ("user_password", "correct horse")));
    }

    [Fact]
    public async Task An_e_mail_address_is_confirmed_by_the_link_that_was_sent_there()
    {
        string device = await web.NewPlayer();
        Assert.StartsWith("FAIL†", await web.Ask(device, "changeEmail", ("user_email", "mira@example.org")));

        string outbox = Path.Combine(web.Folder, "outbox");
        await web.Restart(options => options.Mail = outbox);
        foreach (string wrong in (string[])["mira@example", "mira@example.org.", "\"m\\ira\"@example.org"])
        {
            Assert.StartsWith("FAIL†Double", await web.Ask(device, "changeEmail", ("user_email", wrong)));
        }

        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "mira@example.org")));
        string link = await LinkIn(outbox);

        Assert.Equal("0", await Confirmed());
        using var http = new HttpClient();
        await http.PostAsync($"{web.Server.Address}/confirm?code={new string('0', 32)}", null, TestContext.Current.CancellationToken);
        Assert.Contains("<button>", await http.GetStringAsync(link, TestContext.Current.CancellationToken));
        Assert.Equal("0", await Confirmed());
        await http.PostAsync(link, null, TestContext.Current.CancellationToken);
        Assert.Equal("1", await Confirmed());
        Assert.True((await web.Profile(device)).GetProperty("af").GetBoolean());

        // One inbox speaks for one player, or it would do so for any number of accounts.
        string second = await web.NewPlayer();
        Assert.StartsWith("OK", await web.Ask(second, "updateUsername", ("user_name", "Skins.example.es")));
        Assert.Equal("OK", await web.Ask(second, "changeEmail", ("user_email", "Mira+2@example.org")));

        // Nobody has the server send strangers another link than its own, or an insult.
        Assert.DoesNotContain(Directory.GetFiles(outbox), static mail => File.ReadAllText(mail).Contains("Skins", StringComparison.Ordinal));
        await http.PostAsync(await LinkIn(outbox), null, TestContext.Current.CancellationToken);
        Assert.Equal(("1", false), ((await web.Profile(second)).GetProperty("confirmed").GetString(), (await web.Profile(second)).GetProperty("af").GetBoolean()));

        // The old address stays until the new one is confirmed too.
        Assert.StartsWith("FAIL†The mail could", await web.Ask(device, "changeEmail", ("user_email", "ü@example.org")));
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "Mira+new@example.org")));
        Assert.Equal(("1", "mira@example.org"), (await Confirmed(), (await web.Profile(device)).GetProperty("user_email").GetString()));

        // However many accounts and networks somebody has, she gets few mails, and one is left for who is elsewhere.
        foreach (var (from, mails) in new[] { ("127.0.0.1", 1), ("198.51.100.9", 1), ("203.0.113.9", 1), ("192.0.2.9", 1) })
        {
            for (int i = 0; i < mails; i++)
            {
                Assert.Equal("OK", await Confirm(await web.NewPlayer(), from));
            }

            Assert.StartsWith("FAIL†There were many mails", await Confirm(await web.NewPlayer(), from));
        }

        async Task<string> Confirm(string player, string from) => (await web.Send(
            new FormCollection(new() { ["func"] = "changeEmail", ["user_phone_id"] = player, ["user_email"] = "MIRA+2@example.org" }), from)).Reply;

        async Task<string> Confirmed() => (await web.Profile(device)).GetProperty("confirmed").GetString()!;
    }

    [Fact]
    public async Task An_inbox_verifies_nobody_else_when_its_player_has_another_one()
    {
        await using var school = new WebFixture();
        string outbox = Path.Combine(school.Folder, "outbox");
        await school.Restart(options => options.Mail = outbox);
        var (tom, tim, kim) = (await school.NewPlayer(), await school.NewPlayer(), await school.NewPlayer());
        using var http = new HttpClient();

        // Elsewhere the address with a dot is somebody else's.
        foreach (var (player, address) in new[] { (tom, "tom@gmail.com"), (tom, "new@example.org"), (tim, "t.om@gmail.com"), (kim, "n.ew@example.org") })
        {
            Assert.Equal("OK", await school.Ask(player, "changeEmail", ("user_email", address)));
            await http.PostAsync(await LinkIn(outbox), null, TestContext.Current.CancellationToken);
        }

        Assert.Equal((true, false, true), (await IsVerified(tom), await IsVerified(tim), await IsVerified(kim)));

        async Task<bool> IsVerified(string player) => (await school.Profile(player)).GetProperty("af").GetBoolean();
    }

    [Fact]
    public async Task Nobody_confirms_a_strangers_address_by_a_mail_of_the_same_moment()
    {
        await using var school = new WebFixture();
        string outbox = Path.Combine(school.Folder, "outbox"), tom = "tom@example.org";
        await school.Restart(options => options.Mail = outbox);
        string device = await school.NewPlayer();
        Assert.Equal("OK", await Confirm(tom));
        var answers = new List<Task<string>>();
        using (await school.HoldChanges(device))
        {
            foreach (string address in new[] { "mira@example.org", tom })
            {
                int mails = Directory.GetFiles(outbox).Length;
                answers.Add(Confirm(address));
                while (Directory.GetFiles(outbox).Length == mails)
                {
                    await Task.Delay(20, TestContext.Current.CancellationToken);
                }
            }
        }

        Assert.All(await Task.WhenAll(answers), static answer => Assert.Equal("OK", answer));
        using var http = new HttpClient();
        await http.PostAsync(await LinkIn(outbox), null, TestContext.Current.CancellationToken);
        Assert.Equal(tom, (await school.Profile(device)).GetProperty("user_email").GetString());

        Task<string> Confirm(string address) => school.Ask(device, "changeEmail", ("user_email", address));
    }

    [Fact]
    public async Task Who_uses_up_the_mails_of_a_network_leaves_one_to_each_who_played_there_before()
    {
        await using var school = new WebFixture();
        await school.Restart(options => options.Mail = Path.Combine(school.Folder, "outbox"));
        string device = await school.NewPlayer();
        school.Server.Services.GetRequiredService<Pace>().Allows("any mail from 127.0.0.1", 200, 200, TimeSpan.FromDays(1), 400);
        Assert.StartsWith("FAIL†There were many mails", await Confirm());
        await school.Change(device, static p => p.Created = p.Created.AddDays(-1));
        Assert.Equal("OK", await Confirm());
        Assert.StartsWith("FAIL†There were many mails", await Confirm());

        Task<string> Confirm() => school.Ask(device, "changeEmail", ("user_email", "mira@example.org"));
    }

    [Fact]
    public async Task Who_waits_for_a_silent_mail_server_can_play_on()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        await using var school = new WebFixture();
        await school.Restart(options => options.Mail = $"{silent.LocalEndpoint}");
        school.Server.Services.GetRequiredService<Mail>().Longest = TimeSpan.FromSeconds(1);
        string device = await school.NewPlayer();
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 3).Select(i => school.Ask(device, "changeEmail", ("user_email", $"mira{i}@example.org"))));
        Assert.All(replies, static reply => Assert.StartsWith("FAIL†The mail could not be sent", reply));
        Assert.StartsWith("FAIL†The mail could not be sent", await school.Ask(device, "changeEmail", ("user_email", "mira@example.org")));
        Assert.NotEmpty(await school.Name(device));
    }

    /// <summary>The link in the latest mail.</summary>
    private static async Task<string> LinkIn(string outbox)
    {
        string mail = await File.ReadAllTextAsync(new DirectoryInfo(outbox).GetFiles().MaxBy(static f => f.LastWriteTimeUtc)!.FullName);
        return Regex.Match(mail.Replace("=\r\n", "").Replace("=3D", "="), "http://.*code=[0-9a-f-]+").Value;
    }

    /// <summary>Lets all for which the account waits be so many days older.</summary>
    private Task Pass(string device, int days) =>
        web.Change(device, (player, db) => db.Set<Clock>().Where(c => c.PlayerId == player.Id).ToList().ForEach(c => c.Ends = c.Ends.AddDays(-days)));

    /// <summary>For some seconds, unless the connection ends.</summary>
    private static async Task Stay(RawClient there)
    {
        for (int i = 0; i < 100; i++)
        {
            await there.Ask(nameof(IRoomsHub.EnterLobby), "ghosts QZ");
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
    }

    /// <summary>The database's side files come and go.</summary>
    private static async Task<byte[]> ReadShared(string file)
    {
        try
        {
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
