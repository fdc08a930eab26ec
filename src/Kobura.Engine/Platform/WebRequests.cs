/*
 * Posts forms over HTTP and turns the expected failures into a failed reply. One cancellation
 * source limits each request, and every piece sent or received pushes its deadline back, so it
 * measures silence and not the total time. The client is shared by all posts and is replaced after
 * a timeout.
 */
using System.Net;
using System.Net.Http.Headers;

namespace Kobura.Engine;

public sealed class WebRequests : IWebRequests, IDisposable
{
    /// <summary>
    /// Counts bytes after decompression, so a small compressed reply can reach it too.
    /// </summary>
    private const int MostReplyBytes = 64 * 1024 * 1024;

    private const int PieceBytes = 16 * 1024;

    private const int SystemBufferBytes = 256 * 1024;

    /// <summary>
    /// Sets the extra time while sending. The count is capped at 262144 bytes, so the whole-number
    /// division adds at most 32 s, which makes 52 s with the default timeout.
    /// </summary>
    private const int SlowestBytesPerSecond = 8000;

    private HttpClient _client = NewClient();

    public async Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f)
    {
        // Remembers which client this post uses, so that after a timeout it replaces only that one
        // and not a newer one that another post has already put in place.
        var (client, timeout) = (_client, TimeSpan.FromSeconds(timeoutSeconds));
        using var limit = new CancellationTokenSource(timeout);
        try
        {
            using var form = new FormUrlEncodedContent(fields);
            // Encodes the whole form first, so that its length is known and it can be cut into
            // pieces.
            byte[] all = await form.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);

            // Sent data may still wait in the system's buffer, and a slow line needs time for it.
            using var content = new Pieces(
                all, form.Headers.ContentType, sent => limit.CancelAfter(timeout + TimeSpan.FromSeconds(Math.Min(sent, SystemBufferBytes) / SlowestBytesPerSecond)));
            using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = content };
            // Returns once the headers are there. The loop below can then extend the deadline and
            // check the size while the body arrives.
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
            var reply = await response.Content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
            using var body = new MemoryStream();
            byte[] piece = new byte[PieceBytes];
            while (await reply.ReadAsync(piece, limit.Token).ConfigureAwait(false) is > 0 and var length)
            {
                limit.CancelAfter(timeout);
                body.Write(piece, 0, length);
                if (body.Length > MostReplyBytes)
                {
                    // A reply that is too long is given up as a whole, not cut off.
                    return WebReply.Failed;
                }
            }

            // An error status still hands over the body the server sent, unlike the empty failed
            // reply.
            return new WebReply(response.IsSuccessStatusCode, body.ToArray());
        }
        catch (Exception e) when (e is OperationCanceledException or HttpRequestException or IOException or UriFormatException or InvalidOperationException)
        {
            // Only the deadline cancels this source, so other errors, such as a refused
            // connection, keep the client.
            if (limit.IsCancellationRequested)
            {
                // After a change of network or a restart of the router, all connections are dead without notice. The next request opens new ones.
                Interlocked.CompareExchange(ref _client, NewClient(), client);
            }

            return WebReply.Failed;
        }
    }

    public void Dispose() => _client.Dispose();

    private static HttpClient NewClient() => new(new SocketsHttpHandler
    {
        // The data is meant for the named server alone.
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        // The client's own timeout would count the whole request and cut off a long upload that
        // still makes progress.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>
    /// Sends the body in pieces and reports after each one, which is how the post notices progress
    /// during an upload.
    /// </summary>
    private sealed class Pieces : HttpContent
    {
        private readonly byte[] _all;
        private readonly Action<int> _hasSent;

        public Pieces(byte[] all, MediaTypeHeaderValue? type, Action<int> hasSent)
        {
            (_all, _hasSent) = (all, hasSent);
            Headers.ContentType = type;
        }

        /// <summary>
        /// With a known length the request can state its size in the headers.
        /// </summary>
        protected override bool TryComputeLength(out long length)
        {
            length = _all.Length;
            return true;
        }

        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => SerializeToStreamAsync(stream, context, default);

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken cancellationToken)
        {
            for (int at = 0; at < _all.Length; at += PieceBytes)
            {
                await stream.WriteAsync(_all.AsMemory(at, Math.Min(PieceBytes, _all.Length - at)), cancellationToken).ConfigureAwait(false);
                _hasSent(at);
            }
        }
    }
}
