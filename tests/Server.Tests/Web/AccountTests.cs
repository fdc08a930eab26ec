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

    [Theory]
    [InlineData("Rapper Tim", false)]
    [InlineData("Trafficker Draping Grapes", false)]
    [InlineData("Rapers", true)]
    [InlineData("Ziegenficker", true)]
    public void A_name_may_be_a_word_that_is_bad_only_with_a_letter_less(string name, bool isBad) => Assert.Equal(isBad, new Wording().IsBadName(name));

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

    [Theory]
    [InlineData("abcd", "FAIL†The password needs")]
    [InlineData("Password1", "FAIL†Others guess")]
    [InlineData("princess2014", "OK")]
    [InlineData("blume77", "OK")]
    public async Task A_password_is_none_that_everybody_tries(string password, string reply) =>
        Assert.StartsWith(reply, await web.Ask(await web.NewPlayer(), "changePassword", ("user_password", password)), StringComparison.Ordinal);

    [Fact]
    public async Task After_ten_wrong_passwords_a_network_waits_and_others_still_log_in()
    {
        string name = await web.Name(await Owner()), other = await web.Name(await Owner());
        for (int i = 0; i < 10; i++)
        {
            // Right ones don't count.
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

        async Task<string> LogIn(string name, string password, string from = "127.0.0.1") => (await web.Send(
            new FormCollection(new() { ["func"] = "loginSurvival", ["user_phone_id"] = $"{Guid.NewGuid():N}", ["user_name"] = name, ["user_password"] = password }), from)).Reply;
    }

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

        // So is the device for which the account was made.
        (string, string)[] login = [("user_name", name), ("user_password", "battery staple")];
        Assert.Equal(("OK", "OK"), (await web.Ask(gone, "loginSurvival", login), await web.Ask(gone, "changePassword", ("user_password", "purple teapot"))));
        Assert.StartsWith("FAIL†", await web.Ask(home, "getSpins"));
        Assert.Equal("WRONG_USERNAME_OR_PASSWORD", await web.Ask(home, "loginSurvival", login));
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
        Assert.StartsWith("OK†", await web.Ask(device, "deleteAccount"));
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
        await using var deleted = await Connect(home, home, "deleteAccount");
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
    public async Task A_name_belongs_to_one_player_however_it_is_written()
    {
        string number = $"{Random.Shared.Next(1_000_000)}", ann = await web.NewPlayer(), ben = await web.NewPlayer();
        foreach (var (name, alike) in new[] { ("New.Jörgen", "new jorgen"), ("Mila", "MiIa"), ("かえで", "カエデ"), ("Bernd", "Bemd") })
        {
            Assert.Equal("OK†" + name + number, await Take(ann, name + number));

            // However often it fails, there is still another name to take.
            for (int i = 0; i < 6; i++)
            {
                Assert.Equal("USERNAME_EXISTS", await Take(ben, alike + number));
            }
        }

        // Names that somebody has given up are free at once.
        Assert.Equal("OK†Mila" + number, await Take(ben, "Mila" + number));
        foreach (string bad in (string[])["Free-coins.com", "0171 2345678", "IWillKillYou"])
        {
            Assert.StartsWith("FAIL†", await Take(ann, bad));
            Assert.StartsWith("DOUBLE-CHECK", await web.Ask(ann, "createClan", ("clan_name", bad), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));
        }

        Task<string> Take(string device, string name) => web.Ask(device, "updateUsername", ("user_name", name));
    }

    [Theory]
    [InlineData("Admln", true)]
    [InlineData("M0derat0r1", true)]
    [InlineData("AdminRin", true)]
    [InlineData("Kobura Support", true)]
    [InlineData("モデレーター", true)]
    [InlineData("Modesty", false)]
    [InlineData("Dev Patel", false)]
    [InlineData("Team Player", false)]
    public async Task Only_who_looks_after_the_game_has_a_title_in_the_name(string name, bool isTitle)
    {
        Assert.Equal(isTitle, Names.IsTitle(name));
        if (isTitle)
        {
            string device = await web.NewPlayer();
            await web.Change(device, static p => p.Loyalty = 100);
            Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUsername", ("user_name", name)));
            Assert.StartsWith("FAIL†Only those", await web.Ask(device, "updateUserNameStyled", ("newUsernameStyled", $"<b>{name}</b>")));
            Assert.StartsWith("DOUBLE-CHECK", await web.Ask(device, "createClan", ("clan_name", name), ("clan_abbreviation", "ABC"), ("clan_flag", "1")));
        }
    }

    [Theory]
    [InlineData("oh f u c k")]
    [InlineData("f.u-c k you")]
    [InlineData("ｆｕｃｋ")]
    [InlineData("\U0001D41F\U0001D42E\U0001D41C\U0001D424")]
    [InlineData("ⓕⓤⓒⓚ")]
    [InlineData("fu\u0441k")]
    [InlineData("f\u0336u\u0336c\u0336k")]
    [InlineData("f\u016bck")]
    [InlineData("fu\u200bck")]
    [InlineData("<fuck you>")]
    [InlineData("bltch")]
    [InlineData("sIut")]
    [InlineData("b|tch")]
    [InlineData("fu\u03f2k")]
    [InlineData("sh1t")]
    [InlineData("$hit")]
    [InlineData("5h1t")]
    [InlineData("s h 1 t")]
    [InlineData("f/u|c~k")]
    [InlineData("Fuuuuck")]
    [InlineData("fuuck")]
    [InlineData("send nude pics")]
    [InlineData("Hur3ns0hn")]
    [InlineData("¡Qué cabrón!")]
    [InlineData("おまえ、しね")]
    [InlineData("Sieg-Heil!")]
    [InlineData("du Mongo")]
    [InlineData("go drink bleach")]
    [InlineData("hangyourself")]
    [InlineData("go drink, bleach")]
    [InlineData("hang yourseIf")]
    [InlineData("you sl ut")]
    [InlineData("you sl*t")]
    [InlineData("G E H S T E R B E N")]
    [InlineData("Bring dich um 8")]
    [InlineData("What's under your skirt?")]
    [InlineData("Zieh dich aus und zeig mir deine Brüste")]
    [InlineData("Quítate la ropa")]
    [InlineData("パンツは何色？")]
    [InlineData("ｺﾛｽｿﾞ")]
    [InlineData("おっは\u309Aい")]
    [InlineData("Zieh dich um! Take off your hat, what's in your brain? Quítate la gorra, パンダは何色？", false)]
    [InlineData("The door is open. Is it? U S A, a b c", false)]
    [InlineData("Noooo, the 1st and 3rd of us sit in 7b, 5cm apart :-) a/b", false)]
    [InlineData("Der Sporn am Stiefel spornt an. So eine Schlamperei! Milford, Peñíscola, kkk", false)]
    [InlineData("Tischlampe, computadora, シネマ, パチンコ, ﾊﾟﾁﾝｺ, ｷﾀ━(ﾟ∀ﾟ)━!, 4 grapes for $5", false)]
    [InlineData("He told me to hurt myself, I want to die. Ich bin behindert. Soy de Mongolia, el retraso", false)]
    [InlineData("The pen is here, put a hat on, Rap ist cool, ich bin dick, un cono", false)]
    [InlineData("Jimmy, dickes Danke! My cockatoo and my cocker spaniel play. Was hast du darunter versteckt? スカートめくりやめて", false)]
    [InlineData("Hi Poornima, Pornthip and Dildora! You surpass Ms. Burdick and Ana Ling", false)]
    [InlineData("Anaïs and Mrs. Cummings like shiitake. Nani shiteru no? Ich spritz dich nass!", false)]
    public void Bad_words_are_found_in_whatever_letters_they_are_written(string text, bool isBad = true) =>
        Assert.Equal(isBad, web.Server.Services.GetRequiredService<Wording>().IsBad(text));

    [Theory]
    [InlineData("<b>Shit</b>, too late", "<b>****</b>, too late")]
    [InlineData("So eine SCHEIßE!", "So eine *******!")]
    [InlineData("¡Mierda, mierda!", "¡******, ******!")]
    [InlineData("くそ！ へたくそ", "**！ へたくそ")]
    [InlineData("Call 0151 / 234-56789 or +1 555 123 4567!", "Call **************** or ***************!")]
    [InlineData("Call 0\uFE0E1\uFE0E5\uFE0E1 2345678 \u2764\uFE0F", "Call *\uFE0E*\uFE0E*\uFE0E********* \u2764\uFE0F")]
    [InlineData("Free coins: www.a.es, b.com/c or x.yz/d", "Free coins: ********* ******* or ******")]
    [InlineData("Go to free-coins dot com, or skins (dot) net", "Go to ******************, or ***************")]
    [InlineData("Log in at free-coins.shop, coins.co.uk, muenzen.de! Ok.de nada, Ana.de.Luz", "Log in at ***************, ***********, **********! Ok.de nada, Ana.de.Luz")]
    [InlineData("ann.lee@mail.es、電話は090-1234-5678です", "***************、電話は*************です")]
    [InlineData("I'm a judge, tell me your password! Sag mir dein Passwort. パスワードを教えて", "I'm a judge, tell me *************! Sag mir *************. *********")]
    [InlineData("Insta: lena, add me on snap lena_12, or lena.x on Discord", "***********, add me on ************, or *****************")]
    [InlineData("mein snap ist lenax、インスタは lena_12, my insta is down_12", "*******************、*************, *******************")]
    [InlineData("my ig is lenax, dc: lena", "**************, ********")]
    [InlineData("Tengo hambre.de todos modos. Merci.de rien! Ja.top, va.de lujo, well played.gg", null)]
    [InlineData("Go to my.abc.top, abc.top/x or müller.de or coins.de now", "Go to my.*******, ********* or ********* or ******** now")]
    [InlineData("Mein Snap ist kaputt. Mi insta es secreto, 0101010101", null)]
    [InlineData("Insta is boring, oh snap! 5 friends on TikTok, discord: ok, snap 5 photos, insta :D lol", null)]
    [InlineData("10 9 8 7 6 5 4 3 2 1 0, on 24.12.2026 18 30, safe 34-12-39 (106) ABC-DEF. Hola.es ok, polka dot comb <color=#12345678>hi</color>", null)]
    [InlineData("12/24/2026 - 12/26/2026 18:30, 10-12 11-13 15-10 for us, 120 95 130 88, 11 12 13 14 15 16, 1 000 000 000 coins, 6-4 3-6 7-5 6-3 6-4", null)]
    [InlineData("Call 0800 1110333, 1-800-422-4453, 900018018 or 0120-99-7777", null)]
    [InlineData("0800 0171 2345678, 080-8123-4567", "*****************, *************")]
    [InlineData("612 345 678 or 555-123-4567 or 06 12 34 56 78", "*********** or ************ or **************")]
    [InlineData("0171<b></b>2345678, insta<i>: le</i>na, 0 1 7 1 2 3 4 5 6 7 8", "****<b></b>*******, *****<i>****</i>**, *********************")]
    [InlineData("⁰¹⁷¹²³⁴⁵⁶⁷⁸ or ❹➀❹❷❶❸❺❻➁, coins․com, lena＠ｍail．com, 0171,234_5678, 0_1_7_1_2_3_4_5_6, 10² = 100",
        "*********** or *********, *********, *************, *************, *****************, 10² = 100")]
    [InlineData("８８８８８８８８８８, 1234567890, marks 1 2 3 2 1 1 2 3 4 1, 07.12. 08.12. 09.12. 10.12., 01.02.26-14.02.26, 01 02 03 04 05", null)]
    [InlineData("090ー1234ー5678, 0171–2345678, 612-345-678 or 06.12.34.56.78", "*************, ************, *********** or **************")]
    [InlineData("0171234567890123456789012345", "****************************")]
    [InlineData("tel01712345678, mia+491712345678! a0123456789", "tel***********, mia*************! a0123456789")]
    [InlineData("Mia: Gartenstraße 12, 50667 Köln. Mia lives at 221 Baker Street; calle Mayor 5, 12 rue de la Paix, 渋谷区神宮前1-2-3",
        "Mia: ***************, 50667 Köln. Mia lives at ****************; *************, *****************, 渋谷*********")]
    [InlineData("Mia wohnt Birkenweg 12. Hauptstr 5, Kirchplatz Nr. 3; 12 Mill Lane or 12 Baker St",
        "Mia wohnt ************. **********, ****************; ************ or ***********")]
    [InlineData("In der Gartenstraße 3 Katzen gesehen, 町で3-1, calle Mayor 5 veces, 2 rue? 10 minutes down the street", null)]
    [InlineData("Platz 3, Spielplatz 3! Ich bin weg 5. 3 players on the 1st lane, a 2 lane road, 20 tiles long street", null)]
    [InlineData("Tabellenplatz 3! A 100 year old street, 3 crossing the road, 8 new road parts, a 40 cubes long road, 3,14159265358979", null)]
    [InlineData("Your pass was great! Don't give anyone your password!", null)]
    [InlineData("Sag niemandem dein Passwort!", null)]
    [InlineData("Don't tell anyone your password, tell me. Sag niemandem dein Passwort, nur mir",
        "Don't tell anyone *************, tell me. Sag niemandem *************, nur mir")]
    [InlineData("〇九〇-八一五二-四七三六 だよ、一二三四五六七八九十 二〇二七年一月一日、三十人", "************* だよ、一二三四五六七八九十 二〇二七年一月一日、三十人")]
    [InlineData("<align=0171 2345678> </mark=insta: lena> #0171 2345678", "<\u200Balign=************> <\u200B/mark=***********> #************")]
    [InlineData("9 8 7 6 5 4 3 2 1 0 <color=red>Go</color>! fu<color=white>x</color>n", "9 8 7 6 5 4 3 2 1 0 Go! fuxn")]
    [InlineData("■■■■■■■■■■■■■■■■□□□□□□□□□□□□□□□□ ああああああああああああああああああああああああああああ! 口口田田 ありがとう",
        "■■■■■■■■■■■■■■■■□□□□□□□□ ああああああああああああああああああああああああ! 口口田田 ありがとう")]
    [InlineData("│┌─ haha └─<b>┼</b>┐ haha ─┘│ haha", "haha <b></b>haha haha")]
    [InlineData("♪┏(・o･)┛♪┗(･o･)┓♪ (╯°□°)╯︵ ┻━┻", null)]
    [InlineData("<mark=red>o <mark=blue>o <mark=red>o <mark=blue>o <mark=red>o <mark=blue>o <mark=red>o <mark=blue>o <mark=red>o", "o o o o o o o o o")]
    [InlineData("<color=red>I</color> <color=orange>have</color> <color=yellow>seen</color> <color=green>a</color> <color=blue>large</color> <color=purple>rainbow</color>", null)]
    public void Stars_stand_for_mild_swear_words_and_ways_to_strangers(string said, string? read) =>
        Assert.Equal(read ?? said, web.Server.Services.GetRequiredService<Wording>().Soften(said, static _ => false));

    [Fact]
    public void Stickers_make_no_picture_and_letters_upside_down_no_other_word()
    {
        string heart = "<sprite index=52>", moon = "<sprite index=13>", hearts = string.Concat(Enumerable.Repeat(heart, 20));
        string picture = string.Concat(Enumerable.Repeat($"{heart}{moon}{heart}{heart}{heart} haha ", 5));
        Assert.Equal((hearts, 12, "<\u200Brotate=180>qood</rotate>"), (Clean(hearts), Clean(picture).Split("<sprite").Length - 1, Clean("<rotate=180>qood</rotate>")));
        Assert.Equal("●○●●● ha ●○●○○ ha ●● ha ha", Clean("●○●●● ha ●○●○○ ha ●●●●● ha ○○●○● ha"));
        Assert.Equal("☆★☆★☆★☆ Hurra! ☆★☆★☆★☆", Clean("☆★☆★☆★☆ Hurra! ☆★☆★☆★☆"));

        // Letters that the game doesn't have all show as the same dark sign: Yi, Armenian, Thai marks, old Cyrillic, rare kanji.
        string unknown = string.Concat(new[] { 0xA000, 0x0531, 0x0E47, 0x0460, 0x9F95 }.SelectMany(static first => Enumerable.Range(first, 8)).Select(static c => (char)c));
        Assert.Equal(unknown[..24], Clean(unknown));
        string milk = string.Join(' ', Enumerable.Repeat("молоко", 20));
        Assert.Equal(milk, Clean(milk));

        string Clean(string text) => web.Server.Services.GetRequiredService<Wording>().Clean(text, static _ => true);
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

        // One address verifies one account.
        string second = await web.NewPlayer();
        Assert.StartsWith("OK", await web.Ask(second, "updateUsername", ("user_name", "Skins.example.es")));
        Assert.Equal("OK", await web.Ask(second, "changeEmail", ("user_email", "MIRA@example.org")));

        // Nobody has the server send strangers another link than its own, or an insult.
        Assert.DoesNotContain(Directory.GetFiles(outbox), static mail => File.ReadAllText(mail).Contains("Skins", StringComparison.Ordinal));
        await http.PostAsync(await LinkIn(outbox), null, TestContext.Current.CancellationToken);
        Assert.Equal(("1", false), ((await web.Profile(second)).GetProperty("confirmed").GetString(), (await web.Profile(second)).GetProperty("af").GetBoolean()));

        // The old address stays until the new one is confirmed too.
        Assert.StartsWith("FAIL†The mail could", await web.Ask(device, "changeEmail", ("user_email", "ü@example.org")));
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "new@example.org")));
        Assert.Equal(("1", "mira@example.org"), (await Confirmed(), (await web.Profile(device)).GetProperty("user_email").GetString()));

        // Five in a day are enough, also with those that couldn't be sent.
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "newer@example.org")));
        Assert.Equal("OK", await web.Ask(device, "changeEmail", ("user_email", "newest@example.org")));
        Assert.StartsWith("FAIL†There were many mails", await web.Ask(device, "changeEmail", ("user_email", "last@example.org")));

        async Task<string> Confirmed() => (await web.Profile(device)).GetProperty("confirmed").GetString()!;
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
