/*
 * Tests web requests against a small server on the loopback address, which the tests play
 * themselves by writing raw HTTP replies. A request is therefore started first and awaited later,
 * after the test has accepted the connection and answered. What matters is when the time limit
 * strikes and which connection a request uses.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Platform;

public sealed class WebRequestsTests
{
    [Theory]
    [InlineData("slow but sure", true)]
    [InlineData("", false)]
    public async Task A_slow_reply_is_awaited_as_long_as_more_of_it_arrives(string reply, bool isOk)
    {
        // Port 0 lets the system pick a free port, which LocalEndpoint then tells.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var web = new WebRequests();
        var asking = web.Post($"http://{listener.LocalEndpoint}/", [new("func", "land")], timeoutSeconds: 5f);
        using var client = await listener.AcceptTcpClientAsync();
        var line = client.GetStream();
        // The header promises 13 bytes. The empty reply sends none and leaves the connection open,
        // so silence alone has to end that request.
        await line.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 13\r\n\r\n"u8.ToArray());
        foreach (byte letter in Encoding.ASCII.GetBytes(reply))
        {
            await line.WriteAsync(new[] { letter });
            // Thirteen letters at 450 ms take about 5.9 s, more than the limit of 5 s. The request
            // succeeds only if arriving bytes extend the limit.
            await Task.Delay(450);
        }

        var got = await asking;
        Assert.Equal((isOk, reply), (got.IsOk, got.Text));
    }

    [Fact]
    public async Task After_one_request_on_a_dead_connection_the_next_one_gets_a_new_connection()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var web = new WebRequests();
        // Two requests at once need two connections, and both stay open for later use after their
        // answers.
        Task<WebReply>[] asking = [Ask(), Ask()];
        using var first = await Hear();
        using var second = await Hear();
        await Answer(first);
        await Answer(second);
        Assert.All(await Task.WhenAll(asking), static r => Assert.True(r.IsOk));

        // This one goes out on a kept connection that nobody reads any more, and so runs into its
        // time limit.
        Assert.False((await Ask()).IsOk);
        var next = Ask();
        var another = Hear();
        // If the request took the other old connection, no new one would arrive and "next" would
        // finish first, by its time limit.
        Assert.Same(another, await Task.WhenAny(another, next));
        using var third = await another;
        await Answer(third);
        Assert.True((await next).IsOk);

        Task<WebReply> Ask() => web.Post($"http://{listener.LocalEndpoint}/", [new("func", "land")], timeoutSeconds: 5f);

        async Task<TcpClient> Hear()
        {
            var client = await listener.AcceptTcpClientAsync();
            Assert.True(await client.GetStream().ReadAsync(new byte[1000]) > 0);
            return client;
        }

        static async Task Answer(TcpClient client) => await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nOK"u8.ToArray());
    }
}
