using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Web;
using Kobura.ServerTests.Rooms;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using SkiaSharp;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>What a changed or broken game might send. The answer is a refusal that the player can read, and nothing happens.</summary>
public sealed class RefusalTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Theory]
    [InlineData("dropTables")]
    [InlineData("")]
    [InlineData("countEvent")]
    [InlineData("changeGender")]
    [InlineData("changeGender", "user_sex", "'; --")]
    [InlineData("changePassword", "user_password", "1234")]
    [InlineData("changePassword", "user_password", "12345")]
    [InlineData("changePassword", "user_password", "Password1!")]
    [InlineData("updateUsername", "user_name", "ab")]
    [InlineData("changeUsername", "user_name", "Fücker")]
    [InlineData("changeUsername", "user_name", "BigAssHole")]
    [InlineData("changeUsername", "user_name", "f u c k")]
    [InlineData("changeUsername", "user_name", "Kobura Team")]
    [InlineData("updateUserNameStyled", "newUsernameStyled", "<b>Mod</b>erator")]
    [InlineData("updateUserStatus", "user_status", "* <b>Mod</b>erator *")]
    [InlineData("updateUsername", "user_name", "Dag†ger")]
    [InlineData("updateUsername", "user_name", "かえでA")]
    [InlineData("updateUsername", "user_name", "<size=900>Me")]
    [InlineData("scanUnique", "user_action", "HUG", "user_name_her", "Nobody at all")]
    [InlineData("downloadCreation", "kind", "outfit", "id", "1")]
    [InlineData("downloadCreation", "kind", "nothing", "id", "1")]
    [InlineData("uploadCreation", "kind", "outfit", "name", "Shit storm", "data", "e30=")]
    [InlineData("shareCreation", "kind", "outfit", "id", "1", "on", "1")]
    [InlineData("decideCreation", "kind", "outfit", "id", "1", "approve", "1")]
    [InlineData("listCreations", "kind", "outfit", "shelf", "0", "order", "0", "page", "99999999999", "limit", "10")]
    [InlineData("listCreations", "kind", "outfit", "shelf", "4", "order", "0", "page", "0", "limit", "10")]
    [InlineData("downloadFlagWithID", "flag_id", "0")]
    [InlineData("uploadAvatar", "avatarbase64", "PHNjcmlwdD4=", "idle", "1")]
    public async Task Nonsense_is_refused(string func, params string?[] fields)
    {
        string device = await web.NewPlayer();
        string before = await web.Ask(device, "getBasicInformation");
        var sent = fields.Chunk(2).Select(static f => (f[0]!, f[1] ?? new string('x', 100_000))).ToArray();

        using var response = await web.Post(device, func, sent);
        Assert.Equal(HttpStatusCode.OK, response.StatusCode);
        Assert.StartsWith("FAIL†", await response.Content.ReadAsStringAsync());
        Assert.Equal(before, await web.Ask(device, "getBasicInformation"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("short")]
    [InlineData("0000000000000000000000000000000000000000000000000000000000000000")]
    public async Task Without_a_known_device_there_is_no_account_to_use(string? device) =>
        Assert.StartsWith("FAIL†", await web.Ask(device, "getSpins"));

    [Theory]
    [InlineData("application/json", "{}")]
    [InlineData("multipart/form-data; boundary=x", "--x\r\nContent-Dis")]
    [InlineData("application/x-www-form-urlencoded; charset=utf-7", "func=checkInternet")]
    [InlineData("application/x-www-form-urlencoded", "func=checkInternet", "https://pictures.example.org")]
    public async Task What_is_no_form_or_comes_from_a_page_is_refused(string type, string body, string? page = null)
    {
        using var content = new StringContent(body);
        content.Headers.Remove("Content-Type");
        content.Headers.TryAddWithoutValidation("Content-Type", type);
        using var http = new HttpClient();
        http.DefaultRequestHeaders.Add("Origin", page is null ? [] : [page]);
        using var response = await http.PostAsync(web.Server.Address + WebFixture.QZ, content);
        Assert.Equal((HttpStatusCode.OK, true), (response.StatusCode, (await response.Content.ReadAsStringAsync()).StartsWith("FAIL†", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task Only_players_may_send_much_and_only_where_it_is_needed()
    {
        string save = new('s', 1_000_000), device = await web.NewPlayer();
        Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", save)));
        Assert.StartsWith("FAIL†The request is too large", await web.Ask(device, "checkInternet", ("user_safe_game", save)));
        Assert.StartsWith("FAIL†The request is too large", await web.Ask(new string('0', 64), "updateBackup", ("user_safe_game", save)));

        // Many that never end would fill the memory all the same.
        Assert.Equal("OK", await web.Ask(device, "checkInternet", ("more", save[..20_000])));
        Assert.StartsWith("FAIL†The request is too large", await web.Ask(new string('0', 64), "checkInternet", ("more", save[..20_000])));
    }

    [Fact]
    public async Task Small_files_with_many_pixels_keep_nobody_waiting()
    {
        using var bitmap = new SKBitmap(2048, 2048);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 90);
        string device = await web.NewPlayer(), picture = Convert.ToBase64String(data.ToArray());
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 30).Select(_ => web.Ask(device, "uploadAvatar", ("idle", "0"), ("avatarbase64", picture))));
        Assert.InRange(replies.Count(static r => r == "OK"), 5, 20);

        // Nor do those that hide what they are: signs between the letters don't count when they are read.
        replies = await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => web.Ask(device, "uploadAvatar", ("idle", "0"), ("avatarbase64", "\n" + picture))));
        Assert.DoesNotContain("OK", replies);
        Assert.Equal("OK", await web.Ask(await web.NewPlayer(), "uploadAvatar", ("idle", "0"), ("avatarbase64", picture)));
    }

    [Theory]
    [InlineData("2001:db8:1:1::1", "2001:db8:1:2::1", true)]
    [InlineData("2001:db8:1:1::1", "2001:db8:2:1::1", false)]
    public async Task Who_has_many_long_addresses_is_one_network(string one, string other, bool isSame)
    {
        await using var strict = new WebFixture();
        await strict.Restart(static options => options.AddressRate = 1);
        while (!await IsTooMuch(one))
        {
        }

        Assert.Equal(isSame, await IsTooMuch(other));

        async Task<bool> IsTooMuch(string from) =>
            (await strict.Send(new SpoiltForm(static field => field == "func" ? "checkInternet" : ""), from)).Reply.StartsWith("FAIL†Too many", StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("10.0.0.1", "10.0.0.2", false)]
    [InlineData("10.0.0.1", "10.0.0.1", false)]
    [InlineData("10.0.0.1", "10.0.0.1", true)]
    public async Task A_flood_keeps_only_itself_waiting(string many, string other, bool isSamePlayer)
    {
        string first = await web.NewPlayer(), second = isSamePlayer ? first : await web.NewPlayer();
        SpoiltForm Form(string device) => new(field => field switch { "func" => "updateUserStatus", "user_phone_id" => device, _ => "Hello" });
        int answered = 0;
        Task<int> waits;
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            for (int i = 0; i < 100; i++)
            {
                _ = web.Send(Form(first), many).ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form(second), other).ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
        }

        Assert.Equal(isSamePlayer, await waits > 50);
    }

    [Theory]
    [InlineData("updateRune", 20_000)]
    [InlineData("downloadCreation", 0)]
    [InlineData("loginSurvival", 0)]
    [InlineData("updateRune", 0, 1500)]
    public async Task Accounts_in_many_networks_that_send_or_load_much_keep_nobody_waiting(string func, int length, int worked = 0)
    {
        string[] all = await Task.WhenAll(Enumerable.Range(0, 31).Select(_ => web.NewPlayer()));
        const string Password = "correct horse";
        await web.Ask(all[0], "changePassword", ("user_password", Password));
        string name = await web.Name(all[0]);
        int answered = 0;
        Task<int> waits;
        using (await web.HoldChanges(all))
        {
            for (int i = 1; i < all.Length; i++)
            {
                web.Server.Services.GetRequiredService<Pace>().Allows($"work {DeviceKey.Hash(all[i])}", 1, 1, TimeSpan.FromHours(1), worked);
                _ = web.Send(Form(func, all[i], length), $"10.0.1.{i}").ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form("updateRune", all[0], 0), "10.0.2.1").ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
            await Task.Delay(500, TestContext.Current.CancellationToken);
        }

        Assert.InRange(await waits, 0, 10);

        // The first pose comes with the game.
        FormCollection Form(string func, string device, int length) => new(new()
        {
            ["func"] = func, ["user_phone_id"] = device, ["user_rune"] = "0", ["kind"] = "pose", ["id"] = "1", ["more"] = new string('m', length),
            ["user_name"] = name, ["user_password"] = Password,
        });
    }

    [Fact]
    public async Task Who_sends_pictures_from_many_devices_keeps_no_classmate_waiting()
    {
        string owner = await web.NewPlayer(), classmate = await web.NewPlayer();
        string[] devices = [.. Enumerable.Range(0, 20).Select(static _ => $"{Guid.NewGuid():N}{Guid.NewGuid():N}")];
        await web.Change(owner, (player, db) => db.Devices.AddRange(devices.Select(d => new Device { KeyHash = DeviceKey.Hash(d)!, PlayerId = player.Id })));
        int answered = 0;
        Task<int> waits;
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            foreach (string device in devices)
            {
                _ = web.Send(Form(device)).ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form(classmate)).ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
            await Task.Delay(500, TestContext.Current.CancellationToken);
        }

        Assert.InRange(await waits, 0, 10);

        static FormCollection Form(string device) => new(new()
        {
            ["func"] = "uploadAvatar", ["user_phone_id"] = device, ["idle"] = "0",
            ["avatarbase64"] = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1],
        });
    }

    [Fact]
    public async Task Ever_new_accounts_of_one_network_that_send_pictures_keep_nobody_elsewhere_waiting()
    {
        string[] all = await Task.WhenAll(Enumerable.Range(0, 41).Select(_ => web.NewPlayer()));
        await web.Send(Form(all[0]), "10.0.7.1");
        int answered = 0;
        Task<int> waits;
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            for (int i = 1; i < all.Length; i++)
            {
                _ = web.Send(Form(all[i]), $"10.0.8.{i % 3}").ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form(all[0]), "10.0.7.1").ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
            await Task.Delay(500, TestContext.Current.CancellationToken);
        }

        Assert.InRange(await waits, 0, 20);

        static FormCollection Form(string device) => new(new()
        {
            ["func"] = "uploadAvatar", ["user_phone_id"] = device, ["idle"] = "0",
            ["avatarbase64"] = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1],
        });
    }

    [Fact]
    public async Task Who_changes_something_from_many_devices_keeps_no_classmate_waiting()
    {
        string owner = await web.NewPlayer(), classmate = await web.NewPlayer();
        string[] devices = [.. Enumerable.Range(0, 20).Select(static _ => $"{Guid.NewGuid():N}{Guid.NewGuid():N}")];
        long account = 0;
        await web.Change(owner, (player, db) =>
        {
            account = player.Id;
            db.Devices.AddRange(devices.Select(d => new Device { KeyHash = DeviceKey.Hash(d)!, PlayerId = player.Id }));
        });

        // One change of the account takes long.
        using (await web.Server.Services.GetRequiredService<Turns>().TakeChange(account, TestContext.Current.CancellationToken))
        {
            Array.ForEach(devices, device => _ = web.Send(Form("updatePedestal", device)));
            Assert.Equal("OK", (await web.Send(Form("checkInternet", classmate)).WaitAsync(TimeSpan.FromSeconds(20))).Reply);

            // Pictures are read before it's their turn to change something.
            Assert.StartsWith("FAIL†", (await web.Send(Form("uploadAvatar", owner, 20_000)).WaitAsync(TimeSpan.FromSeconds(20))).Reply);
        }

        static FormCollection Form(string func, string device, int length = 0) =>
            new(new() { ["func"] = func, ["user_phone_id"] = device, ["avatarbase64"] = new string('?', length) });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whoever_sends_much_for_the_first_time_or_is_verified_comes_before_accounts_that_do_so_all_the_time(bool isVerifiedClassmate)
    {
        string[] all = await Task.WhenAll(Enumerable.Range(0, 31).Select(_ => web.NewPlayer()));
        if (isVerifiedClassmate)
        {
            await web.Trust(all[0]);
        }

        int answered = 0;
        Task<int> waits;
        using (await web.HoldChanges(all))
        {
            for (int i = 0; i < 90; i++)
            {
                string from = isVerifiedClassmate ? "10.0.6.1" : $"10.0.5.{i % 30}";
                _ = web.Send(Form(all[1 + (i % 30)]), from).ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form(all[0]), "10.0.6.1").ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
            await Task.Delay(1000, TestContext.Current.CancellationToken);
        }

        Assert.InRange(await waits, 0, isVerifiedClassmate ? 22 : 50);

        static FormCollection Form(string device) => new(new()
        {
            ["func"] = "updateRune", ["user_phone_id"] = device, ["user_rune"] = "0", ["more"] = new string('m', 20_000),
        });
    }

    [Fact]
    public async Task Devices_without_an_account_in_many_networks_keep_no_player_waiting()
    {
        string player = await web.NewPlayer();
        int answered = 0;
        Task<int> waits;
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            for (int i = 0; i < 100; i++)
            {
                _ = web.Send(Form("logmeout", $"{i:D40}"), $"10.0.3.{i}").ContinueWith(_ => Interlocked.Increment(ref answered), TaskContinuationOptions.ExecuteSynchronously);
            }

            waits = web.Send(Form("getUntoldPrize", player), "10.0.4.1").ContinueWith(_ => answered, TaskContinuationOptions.ExecuteSynchronously);
        }

        Assert.InRange(await waits, 0, 50);

        static SpoiltForm Form(string func, string device) => new(field => field == "func" ? func : device);
    }

    [Fact]
    public async Task Who_opens_links_of_mails_all_the_time_keeps_no_player_waiting()
    {
        string device = await web.NewPlayer(), code = new('7', 32);
        await web.Change(device, p => (p.NewEmail, code, p.EmailCode) = ("mira@example.org", $"{p.Id}-{code}", DeviceKey.Hash($"{p.Id}-{code}")));
        using var http = new HttpClient();
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            var links = Enumerable.Range(0, 10).Select(_ => http.PostAsync($"{web.Server.Address}/confirm?code={code}", null)).ToArray();
            await Task.WhenAny([.. links, Task.Delay(500)]);
            Assert.Equal("OK", await web.Ask(device, "checkInternet").WaitAsync(TimeSpan.FromSeconds(20)));
        }
    }

    [Fact]
    public async Task Accounts_that_have_the_server_work_all_the_time_keep_no_classmate_waiting()
    {
        string classmate = await web.NewPlayer();
        string[] many = await Task.WhenAll(Enumerable.Range(0, 12).Select(_ => web.NewPlayer()));
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            foreach (string device in many)
            {
                // As its last questions have left it, which took a second and a half.
                web.Server.Services.GetRequiredService<Pace>().Allows($"work {DeviceKey.Hash(device)}", 1, 1, TimeSpan.FromHours(1), 1500);
                _ = web.Send(Form("incrementHug", device));
            }

            Assert.Equal("OK", (await web.Send(Form("checkInternet", classmate)).WaitAsync(TimeSpan.FromSeconds(20))).Reply);
        }

        static SpoiltForm Form(string func, string device) => new(field => field == "func" ? func : device);
    }

    [Fact(Timeout = 30_000)]
    public async Task New_accounts_that_ask_all_the_time_keep_no_verified_classmate_from_playing()
    {
        string classmate = await web.NewPlayer();
        await web.Trust(classmate);
        var turns = web.Server.Services.GetRequiredService<Turns>();
        var taken = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => turns.Take("127.0.0.1", TestContext.Current.CancellationToken)));
        await using var game = new RawClient(web.Server.Address, (await web.Ask(classmate, "getRoomsToken")).Split('†')[1]);
        await game.Start();
        Assert.Equal(RoomRefusal.None, await game.Ask(nameof(IRoomsHub.EnterLobby), "Busy 1 QZ"));
        Assert.Equal(RoomRefusal.NoSuchRoom, await game.Ask(nameof(IRoomsHub.Join), "Elsewhere", "", true));
        Assert.Equal(RoomRefusal.None, await game.Ask(nameof(IRoomsHub.Create), Requests.Request("Hers")));
        Assert.Equal(RoomRefusal.None, await game.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, RoomLine.Deed, Values.Pack(["Hello", ""]), false));
        Array.ForEach(taken, static turn => turn.Dispose());
    }

    [Theory]
    [InlineData("127.0.0.0/8", "CREATING_PROFILE")]
    [InlineData("10.0.0.2", Effort.Wanted)]
    public async Task Only_a_trusted_proxy_says_from_which_network_somebody_asks(string trusted, string second)
    {
        await using var strict = new WebFixture();
        await strict.Restart(options => (options.AccountsPerHour, options.TrustedProxies) = (1, trusted));
        Assert.Equal(("CREATING_PROFILE", second), (await New("203.0.113.1"), await New("198.51.100.9, 203.0.113.2")));
        Assert.Equal(Effort.Wanted, await New("198.51.100.10, 203.0.113.2"));

        async Task<string> New(string from)
        {
            using var http = new HttpClient { DefaultRequestHeaders = { { "X-Forwarded-For", from } } };
            using var form = new FormUrlEncodedContent([new("func", "checkConnectionMultiplayer"), new("user_phone_id", $"{Guid.NewGuid():N}")]);
            using var response = await http.PostAsync(strict.Server.Address + WebFixture.QZ, form);
            return (await response.Content.ReadAsStringAsync()).Split('†')[0];
        }
    }

    [Fact]
    public async Task Who_tries_passwords_for_a_name_all_the_time_keeps_its_owner_out_nowhere_else_nor_from_their_own_device()
    {
        await using var strict = new WebFixture();
        await strict.Restart(static options => options.TrustedProxies = "127.0.0.0/8");
        string owner = await strict.NewPlayer(), name = await strict.Name(owner);
        await strict.Ask(owner, "changePassword", ("user_password", "correct horse"));
        for (int i = 0; i < 12; i++)
        {
            using var guessing = From($"203.0.113.{i}");
            for (int j = 0; j < 9; j++)
            {
                Assert.NotEqual("OK", await LogIn(guessing, "wrong horse"));
            }
        }

        using var home = From("198.51.100.9");
        Assert.Equal("OK", await LogIn(home, "correct horse"));
        int tried = 0;
        while (await LogIn(home, "wrong horse") == "WRONG_USERNAME_OR_PASSWORD")
        {
            Assert.InRange(++tried, 0, 4);
        }

        // Somebody in the owner's network guesses, too: for some work each device can still try.
        Assert.StartsWith(Effort.Wanted, await LogIn(home, "correct horse"));

        Assert.Equal("OK", await strict.Ask(owner, "logmeout"));
        Assert.Equal("OK", await LogIn(home, "correct horse", owner));

        static HttpClient From(string address) => new() { DefaultRequestHeaders = { { "X-Forwarded-For", address } } };

        async Task<string> LogIn(HttpClient http, string password, string? device = null)
        {
            using var form = new FormUrlEncodedContent(
                [new("func", "loginSurvival"), new("user_phone_id", device ?? $"{Guid.NewGuid():N}"), new("user_name", name), new("user_password", password)]);
            using var response = await http.PostAsync(strict.Server.Address + WebFixture.QZ, form);
            return await response.Content.ReadAsStringAsync();
        }
    }

    [Fact]
    public async Task Classes_that_come_in_together_keep_nobody_waiting()
    {
        await using var school = new WebFixture();
        await school.InitializeAsync();
        string home = await school.NewPlayer();
        (string, string)[] login = [("user_name", await school.Name(home)), ("user_password", "correct horse")];
        await school.Ask(home, "changePassword", login);
        school.Server.Services.GetRequiredService<Pace>().Allows("login from 127.0.0.1", 50, 5, TimeSpan.FromMinutes(1), cost: 49);
        for (int i = 0; i < 5; i++)
        {
            Assert.Equal("OK", await school.Ask(await school.NewPlayer(), "loginSurvival", login));
        }

        // Who guesses has to work all the same.
        int tried = 0;
        while (await school.Ask(await school.NewPlayer(), "loginSurvival", login[0], ("user_password", "wrong")) == "WRONG_USERNAME_OR_PASSWORD")
        {
            Assert.InRange(++tried, 0, 3);
        }
    }

    [Fact]
    public async Task Nobody_gets_more_guesses_by_made_up_names_or_other_ways_to_write_one()
    {
        await using var strict = new WebFixture();
        await strict.Restart();
        string name = await strict.Name(await strict.NewPlayer()), device = $"{Guid.NewGuid():N}";
        await LogIn("127.0.0.1");
        await LogIn($"{name} 127.0.0.1");
        int tried = 0;
        while (await LogIn(name.Insert(tried + 1, ".")) == "WRONG_USERNAME_OR_PASSWORD")
        {
            Assert.InRange(++tried, 0, 12);
        }

        Task<string> LogIn(string user) => strict.Ask(device, "loginSurvival", ("user_name", user), ("user_password", "wrong horse"));
    }

    [Fact]
    public async Task Who_sends_all_that_a_network_may_keep_leaves_each_classmate_a_share()
    {
        await using var strict = new WebFixture();
        await strict.Restart();
        string device = await strict.NewPlayer(), old = await strict.NewPlayer();
        await strict.Trust(old);

        // As others have left it. What those with new accounts send takes nothing from all others.
        var pace = strict.Server.Services.GetRequiredService<Pace>();
        pace.Allows("new bytes 127.0.0.1", 1, 1, TimeSpan.FromDays(1), 100);
        Assert.Equal("OK", await Save(old));
        pace.Allows("bytes 127.0.0.1", 1, 1, TimeSpan.FromDays(1), 100);

        // Each of a class of thirty can keep more than they make in a day, and put it there anew as often as they like.
        string[] newcomers = await Task.WhenAll(Enumerable.Range(0, 29).Select(_ => strict.NewPlayer()));
        foreach (string edition in new[] { "QZ", "QEV" })
        {
            Play(edition);
            Assert.All(await Task.WhenAll(newcomers.Append(device).Append(old).Select(Save)), static reply => Assert.Equal("OK", reply));
        }

        for (int i = 0; i < 5; i++)
        {
            Assert.Equal("OK", await Save(device));
        }

        pace.Allows("shares of 127.0.0.1", 1, 1, TimeSpan.FromDays(1), 1_000_000_000);
        Play("VW");
        Assert.Equal(("OK", "OK"), (await Save(device), await Save(old)));
        Assert.Equal(("FAIL†That was much at once, please wait a moment", "OK"), (await Save(device), await Save(old)));

        // But ever new accounts don't fill the disk, and can still complain about somebody and keep a usual save game.
        Assert.Equal("OK", await Save(await strict.NewPlayer()));
        pace.Allows("first bytes of 127.0.0.1", 1, 1, TimeSpan.FromDays(1), 1_000_000_000);
        string last = await strict.NewPlayer(), other = (await strict.Profile(old)).GetProperty("accountNumber").ToString();
        Assert.Equal(("FAIL†That was much at once, please wait a moment", "OK"), (await Save(last), await Save(old)));
        Assert.Equal("OK", await strict.Ask(last, "flagUsername", ("player", other), ("kind", "0")));
        Assert.Equal("OK", await strict.Ask(last, "updateBackup", ("user_safe_game", new string('s', 50_000))));

        Task<string> Save(string who) => strict.Ask(who, "updateBackup", ("user_safe_game", new string('s', 1_100_000)));

        void Play(string edition) =>
            strict.Edition = WebFixture.QZ.Replace("qz", edition.ToLowerInvariant(), StringComparison.Ordinal).Replace("QZ", edition, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public async Task Accounts_in_many_networks_leave_room_on_the_disk_and_each_player_their_share(bool isTrusted, int kept)
    {
        await using var strict = new WebFixture();
        await strict.Restart();
        string player = await strict.NewPlayer(), second = await strict.NewPlayer();
        (string, string)[] login = [("user_name", await strict.Name(player)), ("user_password", "correct horse")];
        Assert.Equal(("OK", "OK"), (await strict.Ask(player, "changePassword", login), await strict.Ask(second, "loginSurvival", login)));
        await strict.EndWaits(player);
        if (isTrusted)
        {
            await strict.Trust(player);
        }

        // As others have left it. Nor does a player have one more share on each further device.
        strict.Server.Services.GetRequiredService<Pace>().Allows("bytes of all networks", 1, 1, TimeSpan.FromDays(1), 100);
        string[] editions = ["QZ", "VW", "TCG", "QEV"];
        for (int i = 0; i < editions.Length; i++)
        {
            strict.Edition = WebFixture.QZ.Replace("qz", editions[i].ToLowerInvariant(), StringComparison.Ordinal).Replace("QZ", editions[i], StringComparison.Ordinal);
            string reply = await strict.Ask(i % 2 == 0 ? player : second, "updateBackup", ("user_safe_game", new string('s', 7_000_000)));
            Assert.Equal(i < kept ? "OK" : "FAIL†That was much at once, please wait a moment", reply);
        }
    }

    [Theory]
    [InlineData("blockOriginCreator")]
    [InlineData("copyCurrentAvatarToSlot")]
    [InlineData("flagUsername")]
    [InlineData("uploadAvatar")]
    [InlineData("uploadAvatarFrame")]
    [InlineData("uploadCreation")]
    public async Task No_picture_gets_round_what_a_player_may_keep(string func)
    {
        string device = await web.NewPlayer();
        web.Server.Services.GetRequiredService<Pace>().Allows($"bytes {DeviceKey.Hash(device)}", 1, 1, TimeSpan.FromDays(1), 100);
        Assert.Equal("FAIL†That was much at once, please wait a moment", await web.Ask(device, func));
    }

    [Fact]
    public async Task A_slow_line_has_the_time_that_it_needs()
    {
        string device = await web.NewPlayer();
        byte[] form = Encoding.ASCII.GetBytes($"func=updateBackup&user_phone_id={device}&user_safe_game={new string('s', 50_000)}");
        var address = new Uri(web.Server.Address);
        using var client = new TcpClient(address.Host, address.Port);
        var line = client.GetStream();
        await line.WriteAsync(Encoding.ASCII.GetBytes(
            $"POST {WebFixture.QZ} HTTP/1.1\r\nHost: x\r\nConnection: close\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n"));
        foreach (byte[] second in form.Chunk(4000))
        {
            await line.WriteAsync(second);
            await Task.Delay(1000);
        }

        Assert.Contains("\r\nOK", await new StreamReader(line).ReadToEndAsync(), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Accounts_that_read_by_drops_keep_no_classmate_from_a_large_back_up()
    {
        var unsent = new Unsent();
        string world = new('w', 10_000_000), save = new('s', 8_000_000), got = "";
        Array.ForEach([.. Enumerable.Range(0, 20)], i => _ = unsent.Send("school", $"{i}", world, "", static _ => Task.Delay(Timeout.Infinite), static () => { }));
        await unsent.Send("school", "classmate", save, "Too much", text => Task.FromResult(got = text), static () => { });
        Assert.Equal(save.Length, got.Length);
    }

    [Fact]
    public async Task Accounts_in_many_networks_that_read_by_drops_leave_the_server_its_memory()
    {
        var unsent = new Unsent();
        string save = new('s', 8_000_000), got = "";
        var gone = new List<int>();
        Array.ForEach([.. Enumerable.Range(0, 100)], i => _ = unsent.Send($"{i}", $"{i}", save, "", static _ => Task.Delay(Timeout.Infinite), () => gone.Add(i)));
        Assert.Equal(Enumerable.Range(0, 69), gone);
        await unsent.Send("school", "player", save, "Too much", text => Task.FromResult(got = text), static () => { });
        Assert.Equal(save.Length, got.Length);
    }

    [Theory]
    [InlineData("home")]
    [InlineData("school")]
    public void Who_begins_ever_new_ones_breaks_off_only_their_own(string network)
    {
        var (all, isCut) = (new OnTheirWay(), false);
        all.Begin(network, () => isCut = true).Add(1_000_000);
        for (int i = 0; i < 100; i++)
        {
            all.Begin("school", static () => { }).Add(8_000_000);
        }

        Assert.False(isCut);
    }

    [Fact]
    public async Task Who_sends_by_drops_gives_way_where_many_do()
    {
        using var client = await BeginBackup(8_000_000, 5_000_000);
        Task end = client.GetStream().ReadAsync(new byte[1]).AsTask(), late = Task.Delay(5000);
        while (!end.IsCompleted && !late.IsCompleted)
        {
            using var others = web.Server.Services.GetRequiredService<OnTheirWay>().Begin("", static () => { });
            others.Add(249_000_000);
            await Task.Delay(100);
        }

        Assert.True(end.IsCompleted);
    }

    [Fact]
    public async Task Whose_line_died_while_they_sent_much_can_send_it_again_soon()
    {
        string device = await web.NewPlayer();
        using var dead = await BeginBackup(8_000_000, 5_000_000, device);
        await Task.Delay(300, TestContext.Current.CancellationToken);
        Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", new string('s', 300_000))).WaitAsync(TimeSpan.FromSeconds(40)));
    }

    [Fact]
    public async Task Who_only_claims_to_send_much_breaks_off_nobody()
    {
        TcpClient[] others = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => BeginBackup(16_000_000, 600)));
        await Task.Delay(300);
        Assert.DoesNotContain(others, static other => other.Client.Poll(0, SelectMode.SelectRead));
        Array.ForEach(others, static other => other.Dispose());
    }

    [Fact]
    public async Task What_is_asked_for_and_not_read_fills_no_memory()
    {
        string device = await web.NewPlayer();
        Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", new string('s', 8_000_000))));
        byte[] form = Encoding.ASCII.GetBytes($"func=loadBackup&user_phone_id={device}");
        byte[] head = Encoding.ASCII.GetBytes(
            $"POST {WebFixture.QZ} HTTP/1.1\r\nHost: x\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n");
        var address = new Uri(web.Server.Address);
        List<TcpClient> deaf = [];
        try
        {
            while (!(await web.Ask(device, "loadBackup")).StartsWith("FAIL†That was much", StringComparison.Ordinal))
            {
                Assert.InRange(deaf.Count, 0, 30);
                deaf.Add(new TcpClient(address.Host, address.Port));
                await deaf[^1].GetStream().WriteAsync((byte[])[.. head, .. form], TestContext.Current.CancellationToken);
                await Task.Delay(300, TestContext.Current.CancellationToken);
            }

            // Whose line has died can ask once more.
            Assert.InRange(deaf.Count, 2, 30);
            Assert.StartsWith("{", await web.Ask(device, "getBasicInformationV3"));
            string other = await web.NewPlayer();
            await web.Ask(other, "updateBackup", ("user_safe_game", new string('o', 8_000_000)));
            using var classmate = new HttpClient();
            using var reply = await classmate.PostAsync(
                web.Server.Address + WebFixture.QZ, new FormUrlEncodedContent([new("func", "loadBackup"), new("user_phone_id", other)]), TestContext.Current.CancellationToken);
            Assert.StartsWith("ooo", await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
        }
        finally
        {
            deaf.ForEach(static client => client.Dispose());
        }
    }

    [Theory]
    [InlineData(1, 9_000_000_000_000)]
    [InlineData(40, 1_000_000)]
    [InlineData(40, 200_000)]
    [InlineData(40, 1_000_000, 1)]
    [InlineData(40, 1_000_000, 40)]
    [InlineData(40, 1_000_000, 40, true)]
    public async Task Who_claims_to_send_much_and_sends_nothing_keeps_no_classmate_from_sending(int times, long length, int devices = 0, bool areOfOne = false)
    {
        string device = await web.NewPlayer();
        string[] others = await Task.WhenAll(Enumerable.Range(0, devices).Select(_ => web.NewPlayer()));
        if (areOfOne)
        {
            string?[] keys = [.. others.Select(DeviceKey.Hash)];
            await web.Trust(others[0]);
            await web.Change(others[0], (player, db) => db.Devices.Where(d => keys.Contains(d.KeyHash)).ToList().ForEach(d => d.PlayerId = player.Id));
        }

        var address = new Uri(web.Server.Address);
        List<TcpClient> idle = [];
        try
        {
            for (int i = 0; i < times; i++)
            {
                string begins = devices > 0 ? $"func=updateBackup&user_phone_id={others[i % devices]}&user_safe_game={new string('s', 600)}" : "";
                idle.Add(new TcpClient(address.Host, address.Port));
                await idle[^1].GetStream().WriteAsync(
                    Encoding.ASCII.GetBytes(
                        $"POST {WebFixture.QZ} HTTP/1.1\r\nHost: x\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {length}\r\n\r\n{begins}"),
                    TestContext.Current.CancellationToken);
            }

            await Task.Delay(300, TestContext.Current.CancellationToken);
            Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", new string('s', 300_000))).WaitAsync(TimeSpan.FromSeconds(7)));
        }
        finally
        {
            idle.ForEach(static client => client.Dispose());
        }
    }

    [Fact]
    public async Task Who_takes_all_connections_shuts_out_no_classmates()
    {
        string device = await web.NewPlayer();
        var address = new Uri(web.Server.Address);
        List<TcpClient> idle = [];
        try
        {
            for (int i = 0; i < 1100; i++)
            {
                idle.Add(new TcpClient(address.Host, address.Port));
            }

            using var another = new HttpClient { Timeout = TimeSpan.FromSeconds(20) };
            using var reply = await another.PostAsync(web.Server.Address + WebFixture.QZ, new FormUrlEncodedContent([new("func", "checkInternet")]));
            Assert.Equal("OK", await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
            Assert.Equal("OK", await web.Ask(device, "checkInternet"));

            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
            await Assert.ThrowsAsync<IOException>(async () => await idle[0].GetStream().ReadExactlyAsync(new byte[1], patience.Token));
        }
        finally
        {
            idle.ForEach(static client => client.Dispose());
        }
    }

    [Fact]
    public async Task A_thousand_accounts_with_a_connection_each_cut_off_no_classmates()
    {
        const int Most = 60;
        var callers = new Callers(Most, mostOfAll: 1000, rate: 20);
        var (own, others) = (new List<ConnectionContext>(), new List<ConnectionContext>());
        await Open(own, "Vera", isTrusted: true, 4);
        for (int i = 0; i < Most; i++)
        {
            await Open(others, $"New {i}", isTrusted: false, 1);
        }

        await Until(() => others.Count(IsOpen) == Most - own.Count);
        Assert.All(own, static connection => Assert.True(IsOpen(connection)));

        // Nor does a classmate with many.
        await Open(others, "Ben", isTrusted: true, Most);
        Assert.All(own, static connection => Assert.True(IsOpen(connection)));
        own.Concat(others).ToList().ForEach(static connection => connection.Abort());

        async Task Open(List<ConnectionContext> all, string device, bool isTrusted, int count)
        {
            for (int i = 0; i < count; i++)
            {
                var (connection, isKnown) = (new DefaultConnectionContext(), new TaskCompletionSource());
                all.Add(connection);
                _ = callers.Serve(connection, async served =>
                {
                    served.Features.Get<Caller>()!.Know(device, isTrusted);
                    isKnown.SetResult();
                    await Task.Delay(Timeout.Infinite, served.ConnectionClosed);
                });
                await isKnown.Task.WaitAsync(TimeSpan.FromSeconds(20));
            }
        }

        static bool IsOpen(ConnectionContext connection) => !connection.ConnectionClosed.IsCancellationRequested;

        static async Task Until(Func<bool> holds)
        {
            for (int i = 0; i < 500 && !holds(); i++)
            {
                await Task.Delay(20);
            }

            Assert.True(holds());
        }
    }

    [Fact]
    public async Task A_crowd_of_new_connections_comes_in_bit_by_bit_while_others_are_served()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere this machine has only one address");
        var address = new Uri(web.Server.Address);
        List<TcpClient> clients = [];
        try
        {
            var watch = Stopwatch.StartNew();
            Task[] crowd = [.. Enumerable.Range(0, 500).Select(_ => Answered([127, 0, 0, 1]))];
            await Answered([127, 0, 0, 2]);

            // In their own network the last one comes next: of the others a flood always has more, and the first ones are sent away.
            await Answered([127, 0, 0, 1]);
            Assert.Contains(crowd, static c => !c.IsCompleted);
            await Task.WhenAll(crowd);
            Assert.InRange(watch.Elapsed.TotalSeconds, 1, 20);
        }
        finally
        {
            clients.ForEach(static client => client.Dispose());
        }

        async Task Answered(byte[] from)
        {
            var client = new TcpClient(new IPEndPoint(new IPAddress(from), 0));
            clients.Add(client);
            client.Connect(address.Host, address.Port);
            await client.GetStream().WriteAsync("GET / HTTP/1.1\r\nHost: x\r\n\r\n"u8.ToArray());
            await client.GetStream().ReadExactlyAsync(new byte[1]);
        }
    }

    [Fact]
    public async Task Who_loads_large_things_again_and_again_leaves_the_line_to_others()
    {
        string all = new('x', 1_000_000), device = await Keeping(), other = await Keeping();
        int loaded = 0;
        while (await web.Ask(device, "loadBackup") == all)
        {
            Assert.InRange(++loaded, 0, 200);
        }

        Assert.InRange(loaded, 50, 200);
        Assert.Equal(all, await web.Ask(other, "loadBackup"));

        async Task<string> Keeping()
        {
            string player = await web.NewPlayer();
            Assert.Equal("OK", await web.Ask(player, "updateBackup", ("user_safe_game", all)));
            return player;
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("127.0.0.0/8")]
    public async Task Who_reads_by_drops_keeps_no_classmate_from_their_back_up(string proxies)
    {
        await using var strict = new WebFixture();
        await strict.Restart(options => options.TrustedProxies = proxies);
        string classmate = await strict.NewPlayer(), all = new('x', 200_000);
        Assert.Equal("OK", await strict.Ask(classmate, "updateBackup", ("user_safe_game", all)));
        Assert.True(strict.Server.Services.GetRequiredService<Unsent>().Add("127.0.0.1", 99_999_999));
        Assert.Equal(all, await strict.Ask(classmate, "loadBackup"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("127.0.0.0/8")]
    public async Task Who_floods_the_server_shuts_out_no_classmates(string proxies)
    {
        await using var strict = new WebFixture();
        await strict.Restart(options => (options.AddressRate, options.TrustedProxies) = (1, proxies));
        string device = await strict.NewPlayer();
        await strict.Name(device);
        using var flood = new HttpClient();
        string expected = proxies.Length == 0 ? "{" : Effort.Wanted;
        for (int i = 0; i < 10; i++)
        {
            await Flood();
            Assert.Equal("OK", await strict.Ask(device, "checkInternet"));
            string welcome = await Come();

            // On a slow machine the flood can have ended before.
            for (int tries = 0; tries < 5 && !welcome.StartsWith(expected, StringComparison.Ordinal); tries++)
            {
                await Flood();
                welcome = await Come();
            }

            Assert.StartsWith(expected, welcome);
        }

        async Task Flood()
        {
            while (!(await Send(flood, ("func", "checkInternet"))).StartsWith("FAIL†Too many", StringComparison.Ordinal))
            {
            }
        }

        async Task<string> Come()
        {
            using var newcomer = new HttpClient();
            return await Send(newcomer, ("func", "getBasicInformationV3"), ("user_phone_id", $"{Guid.NewGuid():N}"));
        }

        async Task<string> Send(HttpClient by, params (string Name, string Value)[] fields)
        {
            var form = new FormUrlEncodedContent(fields.Select(static f => KeyValuePair.Create(f.Name, f.Value)));
            using var answer = await by.PostAsync(strict.Server.Address + WebFixture.QZ, form);
            return await answer.Content.ReadAsStringAsync(TestContext.Current.CancellationToken);
        }
    }

    /// <summary>Also for what isn't there: to say so costs a processor, too.</summary>
    [Fact]
    public async Task Who_sends_more_requests_than_any_game_waits()
    {
        await using var strict = new WebFixture();
        await strict.Restart(static options => options.PlayerRate = 1);
        using var http = new HttpClient();
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < 40; i++)
        {
            await http.GetAsync(strict.Server.Address + "/nothing");
        }

        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 1, 100);
    }

    /// <summary>Each request is counted in several ways.</summary>
    [Fact]
    public void To_count_what_very_many_do_holds_up_no_processor()
    {
        var pace = new Pace(TimeProvider.System);
        var clock = Stopwatch.StartNew();
        Parallel.For(0, 8, one =>
        {
            for (int i = 0; i < 40_000; i++)
            {
                pace.Allows($"{one} does {i % 5000}", 100, 100, TimeSpan.FromDays(1));
            }
        });
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 3);
    }

    [Fact]
    public void What_fails_again_and_again_fills_no_disk_with_the_log()
    {
        var (pace, log) = (new Pace(TimeProvider.System), new LogLines());
        Array.ForEach(["getLogs", "getLogs", "getSpins", "getLogs"], func => pace.Log(log, new FormatException(), func));
        Assert.Equal(["getLogs failed", "getSpins failed"], log);

        // Nor does who hangs up all the time.
        var kestrel = web.Server.Services.GetRequiredService<ILoggerFactory>().CreateLogger("Microsoft.AspNetCore.Server.Kestrel");
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => kestrel.IsEnabled(LogLevel.Error)), 1, 100);
    }

    [Fact]
    public async Task Whoever_asks_too_fast_has_to_wait()
    {
        await using var strict = new WebFixture();
        await strict.Restart(static options => options.PlayerRate = 1);
        string device = await strict.NewPlayer();
        var replies = new List<string>();
        for (int i = 0; i < 20; i++)
        {
            replies.Add(await strict.Ask(device, "checkInternet"));
        }

        Assert.Equal(("OK", true), (replies[0], replies.Exists(static r => r.StartsWith("FAIL†Too many", StringComparison.Ordinal))));
        Assert.Equal("OK", await strict.Ask(null, "checkInternet"));
    }

    /// <summary>Sends so many letters of a new player's back-up, and claims that it has others.</summary>
    private async Task<TcpClient> BeginBackup(int length, int sent, string? device = null)
    {
        string form = $"func=updateBackup&user_phone_id={device ?? await web.NewPlayer()}&user_safe_game=";
        var address = new Uri(web.Server.Address);
        var client = new TcpClient(address.Host, address.Port);
        await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
            $"POST {WebFixture.QZ} HTTP/1.1\r\nHost: x\r\nConnection: close\r\nContent-Type: application/x-www-form-urlencoded\r\n"
            + $"Content-Length: {form.Length + length}\r\n\r\n{form}{new string('s', sent)}"));
        return client;
    }
}
