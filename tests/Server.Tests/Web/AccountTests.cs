using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Kobura.Server.Accounts;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Options;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class AccountTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task A_device_keeps_its_account_when_the_server_restarts()
    {
        string device = await web.NewPlayer();
        string name = await web.Name(device);
        await web.Restart();
        Assert.Equal(name, await web.Name(device));
        Assert.NotEqual(name, await web.Name(await web.NewPlayer()));
        foreach (string file in Directory.EnumerateFiles(web.Folder))
        {
            Assert.DoesNotContain(device, Encoding.Latin1.GetString(await ReadShared(file)));
        }
    }

    [Fact]
    public async Task A_rooms_token_names_the_player()
    {
        string device = await web.NewPlayer();
        var reply = (await web.Ask(device, "getRoomsToken")).Split('†');
        Assert.Equal(["OK", await web.Name(device)], [reply[0], reply[2]]);

        var bearer = web.Server.Services.GetRequiredService<IOptionsMonitor<BearerTokenOptions>>().Get(BearerTokenDefaults.AuthenticationScheme);
        Assert.Equal(reply[2], bearer.BearerTokenProtector.Unprotect(reply[1])!.Principal.Identity!.Name);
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

    private static async Task<byte[]> ReadShared(string file)
    {
        await using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] bytes = new byte[stream.Length];
        await stream.ReadExactlyAsync(bytes);
        return bytes;
    }
}
