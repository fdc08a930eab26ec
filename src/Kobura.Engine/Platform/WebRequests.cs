using System.Net;

namespace Kobura.Engine;

/// <summary>Requests over the network of this machine.</summary>
public sealed class WebRequests : IWebRequests, IDisposable
{
    private const int LargestReply = 64 * 1024 * 1024;

    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        // What is sent is meant for the named server alone.
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestReply,
    };

    public Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f) =>
        Send(() => new HttpRequestMessage(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(fields) }, timeoutSeconds);

    public Task<WebReply> Get(string address, float timeoutSeconds = 60f) =>
        Send(() => new HttpRequestMessage(HttpMethod.Get, address), timeoutSeconds);

    public void Dispose() => _client.Dispose();

    private async Task<WebReply> Send(Func<HttpRequestMessage> make, float timeoutSeconds)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSeconds));
        try
        {
            using var request = make();
            using var response = await _client.SendAsync(request, limit.Token).ConfigureAwait(false);
            byte[] body = await response.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
            return response.IsSuccessStatusCode
                ? new WebReply(true, body, "")
                : new WebReply(false, body, $"The server answered {(int)response.StatusCode}");
        }
        catch (OperationCanceledException)
        {
            return WebReply.Failed("The server did not answer in time");
        }
        catch (Exception e) when (e is HttpRequestException or IOException or UriFormatException or InvalidOperationException)
        {
            return WebReply.Failed("The server can't be reached");
        }
    }
}
