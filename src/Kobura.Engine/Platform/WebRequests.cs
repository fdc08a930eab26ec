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

    public async Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSeconds));
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(fields) };
            using var response = await _client.SendAsync(request, limit.Token).ConfigureAwait(false);
            byte[] body = await response.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
            return new WebReply(response.IsSuccessStatusCode, body);
        }
        catch (Exception e) when (e is OperationCanceledException or HttpRequestException or IOException or UriFormatException or InvalidOperationException)
        {
            return WebReply.Failed;
        }
    }

    public void Dispose() => _client.Dispose();
}
