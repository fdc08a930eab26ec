/*
 * Sends the web server requests that it must turn down, and checks that a refusal comes as status
 * 200 with a text that starts with FAIL. Most tests use the class's shared server and a new
 * player. Tests that need tight limits or a trusted proxy start a WebFixture of their own and
 * restart it with those options, so that they can't use up the allowance of other tests. Some
 * tests check the other side as well: a slow upload, another device or another network must still
 * get through.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Kobura.ServerTests.Rooms;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using SkiaSharp;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class RefusalTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Each row is an action followed by pairs of field name and value, so the number of texts
    /// after the action must be even. The row with changeGender, user_sex and a value becomes one
    /// pair, and the row with countEvent alone sends no fields.
    /// </summary>
    [Theory]
    [InlineData("dropTables")]
    [InlineData("")]
    [InlineData("countEvent")]
    [InlineData("changeGender")]
    [InlineData("changeGender", "user_sex", "'; --")]
    [InlineData("changePassword", "user_password", "1234")]
    [InlineData("changePassword", "user_password", "12345")]
    [InlineData("changePassword", "user_password", "Password1")]
    [InlineData("updateUsername", "user_name", "ab")]
    [InlineData("changeUsername", "user_name", "Fücker")]
    [InlineData("changeUsername", "user_name", "BigAssHole")]
    [InlineData("changeUsername", "user_name", "f u c k")]
    [InlineData("changeUsername", "user_name", "Kobura Team")]
    [InlineData("updateUserNameStyled", "newUsernameStyled", "<b>Mod</b>erator")]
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
        // The account is read before and after the request, so an action that answers FAIL but
        // changes something shown there is caught too.
        string before = await web.Ask(device, "getBasicInformation");
        // A null value in a row stands for a text of 100,000 characters, which would be unwieldy
        // in an attribute.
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
    public async Task Requests_without_a_form_or_from_web_pages_are_refused(string type, string body, string? page = null)
    {
        using var content = new StringContent(body);
        // StringContent sets a type of its own, which has to go first. The new one is added
        // without validation, because the client must pass on even an odd type as it stands.
        content.Headers.Remove("Content-Type");
        content.Headers.TryAddWithoutValidation("Content-Type", type);
        using var http = new HttpClient();
        // Without a page the list is empty and no Origin header is sent. The first three rows
        // therefore test the type and the body, and the last row sends a proper form, so that the
        // page alone can be the reason for the refusal.
        http.DefaultRequestHeaders.Add("Origin", page is null ? [] : [page]);
        using var response = await http.PostAsync(web.Server.Address + WebFixture.QZ, content);
        Assert.Equal((HttpStatusCode.OK, true), (response.StatusCode, (await response.Content.ReadAsStringAsync()).StartsWith("FAIL†", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task Only_players_can_send_large_forms_and_only_for_some_actions()
    {
        // The same million characters are sent three times. The second request differs from the
        // accepted one in its action, the third in its device, so each refusal has one possible
        // cause.
        string save = new('s', 1_000_000), device = await web.NewPlayer();
        Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", save)));
        Assert.StartsWith("FAIL†The request is too large", await web.Ask(device, "checkInternet", ("user_safe_game", save)));
        Assert.StartsWith("FAIL†The request is too large", await web.Ask(new string('0', 64), "updateBackup", ("user_safe_game", save)));
    }

    [Theory]
    [InlineData("127.0.0.0/8", "CREATING_PROFILE")]
    [InlineData("10.0.0.2", "FAIL")]
    public async Task Only_a_trusted_proxy_can_name_the_players_network(string trusted, string second)
    {
        await using var strict = new WebFixture();
        await strict.Restart(options => (options.AccountsPerHour, options.TrustedProxies) = (1, trusted));
        Assert.Equal(("CREATING_PROFILE", second), (await New("203.0.113.1"), await New("198.51.100.9, 203.0.113.2")));
        Assert.Equal("FAIL", await New("198.51.100.10, 203.0.113.2"));

        async Task<string> New(string from)
        {
            using var http = new HttpClient { DefaultRequestHeaders = { { "X-Forwarded-For", from } } };
            // Each call names a new device, so a device that is already known can't influence the
            // result.
            using var form = new FormUrlEncodedContent([new("func", "checkConnectionMultiplayer"), new("user_phone_id", $"{Guid.NewGuid():N}")]);
            using var response = await http.PostAsync(strict.Server.Address + WebFixture.QZ, form);
            return (await response.Content.ReadAsStringAsync()).Split('†')[0];
        }
    }

    [Fact]
    public async Task A_slow_upload_isnt_cut_off()
    {
        string device = await web.NewPlayer();
        byte[] form = Encoding.ASCII.GetBytes($"func=updateBackup&user_phone_id={device}&user_safe_game={new string('s', 50_000)}");
        var address = new Uri(web.Server.Address);
        using var client = new TcpClient(address.Host, address.Port);
        var line = client.GetStream();
        // The request is written to the socket by hand so that the test sets the pace of the body.
        // Content-Length must be the exact number of bytes, and Connection: close makes the server
        // end the stream, which ReadToEndAsync waits for.
        await line.WriteAsync(Encoding.ASCII.GetBytes(
            $"POST {WebFixture.QZ} HTTP/1.1\r\nHost: x\r\nConnection: close\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n"));
        // A little over 50,000 bytes in pieces of 4000 make 13 pieces, so the upload takes about
        // 13 seconds.
        foreach (byte[] second in form.Chunk(4000))
        {
            await line.WriteAsync(second);
            await Task.Delay(1000);
        }

        Assert.Contains("\r\nOK", await new StreamReader(line).ReadToEndAsync(), StringComparison.Ordinal);
    }

    [Fact]
    public void Rate_limits_for_very_many_keys_are_checked_quickly()
    {
        var rates = new RateLimits(TimeProvider.System);
        var clock = Stopwatch.StartNew();
        // Eight loops of 40,000 calls make 320,000 calls. Each loop has 5000 keys of its own, so
        // there are 40,000 keys and each is asked about eight times.
        Parallel.For(0, 8, one =>
        {
            for (int i = 0; i < 40_000; i++)
            {
                rates.Allows($"{one} does {i % 5000}", 100, 100, TimeSpan.FromDays(1));
            }
        });
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 3);
    }

    /// <summary>Ten seconds' worth of requests may come at once. A request that moves much data counts as ten.</summary>
    [Theory]
    [InlineData("checkInternet", 20)]
    [InlineData("loadBackup", 2)]
    public async Task Only_the_device_that_asks_too_fast_has_to_wait(string func, int atOnce)
    {
        await using var strict = new WebFixture();
        // At two requests a second, ten seconds' worth is 20. An action that counts as ten can
        // therefore be asked for twice.
        await strict.Restart(static options => options.PlayerRate = 2);
        string device = $"{Guid.NewGuid():N}";
        int asked = 0;
        // Other refusals don't end the loop, so it doesn't matter whether the action works for
        // this device. The refused request itself isn't counted in asked.
        while (!(await strict.Ask(device, func)).StartsWith("FAIL†Too many", StringComparison.Ordinal))
        {
            // On a slow machine the loop takes longer, and the server allows more requests meanwhile.
            Assert.InRange(++asked, 0, 3 * atOnce);
        }

        Assert.InRange(asked, atOnce, 3 * atOnce);
        // The second device asks from the same address, which shows that the first one's limit is
        // its own.
        Assert.Equal("OK", await strict.Ask($"{Guid.NewGuid():N}", "checkInternet"));
    }

    /// <summary>All IPv6 addresses of one internet connection begin with the same six bytes.</summary>
    [Theory]
    [InlineData("2001:db8:1:1::1", "2001:db8:1:2::1", true)]
    [InlineData("2001:db8:1:1::1", "2001:db8:2:1::1", false)]
    [InlineData("203.0.113.1", "203.0.113.2", false)]
    public async Task Only_the_network_that_asks_too_fast_has_to_wait(string one, string other, bool isSame)
    {
        await using var strict = new WebFixture();
        await strict.Restart(static options => (options.AddressRate, options.TrustedProxies) = (1, "127.0.0.0/8"));
        // The condition sends the requests, so the body is empty. Afterwards the first network has
        // no allowance left.
        while (!await IsTooMuch(one))
        {
        }

        // In the first row both addresses begin with 2001:db8:1 and share one allowance. In the
        // second row the third group differs, and IPv4 addresses count one by one.
        Assert.Equal(isSame, await IsTooMuch(other));

        async Task<bool> IsTooMuch(string from)
        {
            using var http = new HttpClient { DefaultRequestHeaders = { { "X-Forwarded-For", from } } };
            using var form = new FormUrlEncodedContent([new("func", "checkInternet")]);
            using var response = await http.PostAsync(strict.Server.Address + WebFixture.QZ, form);
            return (await response.Content.ReadAsStringAsync()).StartsWith("FAIL†Too many", StringComparison.Ordinal);
        }
    }
}
