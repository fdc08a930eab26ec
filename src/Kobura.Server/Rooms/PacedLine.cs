using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Http.Features;

namespace Kobura.Server.Rooms;

/// <summary>
/// Reads a connection to the rooms no faster than games send. Empty frames take work, too, and keep a thread for as long as more of them come: a hundred
/// connections that send nothing else would have everybody wait.
/// </summary>
internal sealed class PacedLine(IHttpUpgradeFeature line, Allowance bytes) : IHttpUpgradeFeature
{
    /// <summary>Seconds that are allowed at once, for all that was built comes back in one piece when a room is opened again.</summary>
    private const int Burst = 10;

    /// <summary>For a connection that is let in; null if it is none that stays open. Who connects anew may send no more.</summary>
    public static PacedLine? Of(HttpContext http, long account)
    {
        var options = http.RequestServices.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate + options.StateByteRate;
        return http.Features.Get<IHttpUpgradeFeature>() is { } line
            ? new PacedLine(line, http.RequestServices.GetRequiredService<Pace>().Of($"sent to rooms by {account}", rate, rate * Burst)) : null;
    }

    public bool IsUpgradableRequest => line.IsUpgradableRequest;

    public async Task<Stream> UpgradeAsync() => new Reader(await line.UpgradeAsync().ConfigureAwait(false), bytes);

    private sealed class Reader(Stream stream, Allowance bytes) : Stream
    {
        /// <summary>Before each piece of some kilobytes.</summary>
        private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(50);

        public override bool CanRead => true;

        public override bool CanSeek => false;

        public override bool CanWrite => true;

        public override long Length => throw new NotSupportedException();

        public override long Position
        {
            get => throw new NotSupportedException();
            set => throw new NotSupportedException();
        }

        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            int read = await stream.ReadAsync(buffer, cancellationToken).ConfigureAwait(false);
            if (!bytes.Take(read))
            {
                await Task.Delay(Breath, cancellationToken).ConfigureAwait(false);
            }

            return read;
        }

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default) => stream.WriteAsync(buffer, cancellationToken);

        public override Task FlushAsync(CancellationToken cancellationToken) => stream.FlushAsync(cancellationToken);

        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override void Flush() => throw new NotSupportedException();

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();

        protected override void Dispose(bool disposing)
        {
            if (disposing)
            {
                stream.Dispose();
            }

            base.Dispose(disposing);
        }
    }
}
