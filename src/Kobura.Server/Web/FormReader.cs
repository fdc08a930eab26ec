using System.Buffers;
using System.IO.Pipelines;
using System.Text;
using Kobura.Protocol;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.ChangeTracking;

namespace Kobura.Server.Web;

/// <summary>
/// Reads the form of a request. A large one is read only after its first fields have shown that it is for an action that needs it
/// and from somebody who plays here: the game sends "func" and "user_phone_id" before all else.
/// </summary>
public sealed class FormReader(WebActions actions, AccountBook accounts, KoburaDb db, Pace pace, ServerOptions options)
{
    private const string Unreadable = "The request can't be read";

    private const int Texts = 16 * 1024, Small = 256 * 1024, FirstFields = 512;

    /// <summary>Bytes that one device may send in a day, a few texts aside, and those of the disk that only such texts get.</summary>
    private const int MostOfDevice = 250_000_000, Reserve = 500_000_000;

    /// <summary>
    /// By how much all that the players of some days in one network keep may grow in a day, who have only so many places, and the same for all
    /// its new ones: that stays there also when nobody plays with those accounts any more. A class begins on one day.
    /// </summary>
    private const int Most = 1_000_000_000, FirstOfNew = 500_000_000, MostOfNew = 100_000_000;

    /// <summary>
    /// The same for all networks together, before each player has only a share of their own: a hundred accounts in as many networks would fill the disk in
    /// minutes.
    /// </summary>
    private const int MostOfAll = 1_000_000_000;

    /// <summary>
    /// The same for a device whatever others of its network do, as a player of some days and as a new one: with accounts made for it somebody
    /// could keep all their classmates from saving. Of new ones all together get no more of it than <see cref="Most"/>, a complaint or a usual save
    /// game aside: who makes accounts all day would fill the disk, and nobody anywhere could save any more.
    /// </summary>
    private const int Own = 10_000_000, OwnOfNew = 1_000_000, TextsOfNew = 100_000;

    /// <summary>
    /// What the new ones of a network have besides, each so much a day: a hundred photos and some worlds. Somebody with twenty accounts leaves a
    /// class enough of it.
    /// </summary>
    private const int ShareOfNew = 10_000_000;

    /// <summary>A line can die without a word, and its player wants to send the same again. By the average pace that it had, it would live for an hour.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(20);

    private long _grown;

    /// <summary>Whether it is more than a few texts.</summary>
    public static bool IsLong(Ask ask) => ask.Length > Texts;

    /// <summary>
    /// The device that sends more than a few texts, which nobody may read before its turn; else null. Refuses what shouldn't come at all: whoever opens many
    /// connections would fill the memory with forms that never end.
    /// </summary>
    public async Task<string?> SenderOfMuch(HttpRequest request) => request.ContentLength > Texts ? await Try(() => CheckSender(request)).ConfigureAwait(false) : null;

    /// <summary>Whether it can take a minute to come.</summary>
    public static bool IsLarge(HttpRequest request) => request.ContentLength > Small;

    /// <summary>
    /// Waits until all of a large one is here: as the form that <see cref="Read"/> makes of it, it takes far more memory. Until then it takes as much as has
    /// come, whatever length was claimed.
    /// </summary>
    public static Task Receive(HttpRequest request, OnTheirWay.Text count) => Try(async () =>
    {
        var whole = new Pipe(new PipeOptions(pauseWriterThreshold: 0, minimumSegmentSize: 16 * 1024));
        using var silence = new CancellationTokenSource(LongestSilence);
        using var end = silence.Token.Register(request.HttpContext.Abort);
        while (await request.Body.ReadAsync(whole.Writer.GetMemory(), request.HttpContext.RequestAborted).ConfigureAwait(false) is > 0 and var got)
        {
            silence.CancelAfter(LongestSilence);
            whole.Writer.Advance(got);
            count.Add(got);
        }

        await whole.Writer.CompleteAsync().ConfigureAwait(false);
        return request.Body = whole.Reader.AsStream();
    });

    /// <summary>
    /// With whom of its network a device waits for its turn: verified players with each other, and so does who has no account there yet, such as to log in. With some
    /// hundred accounts made for it somebody would keep all of them waiting.
    /// </summary>
    public async Task<string> CrowdOf(string? device, HttpContext http)
    {
        string network = http.Connection.RemoteIpAddress.Network();
        if (device is not null && http.Features.Get<Caller>() is { } caller && caller.Device == device)
        {
            return Turns.CrowdOf(network, caller.IsTrusted);
        }

        return await IsTrusted(device).ConfigureAwait(false) ? Turns.CrowdOf(network, areTrusted: true)
            : device is null || await accounts.Find(device).ConfigureAwait(false) == 0 ? $"new in {network}"
            : network;
    }

    public async Task<IFormCollection> Read(HttpContext http)
    {
        var request = http.Request;

        // Browsers say whose page sends it, games don't. A page that somebody looks at would fill the disk of the server in their own game.
        if (request.Headers.Origin.Count > 0
            || request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) != true)
        {
            throw new Refusal(Unreadable);
        }

        // Who doesn't tell its length may send no large one.
        if (request.ContentLength is null or <= Texts)
        {
            http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = Texts;
        }

        return await Try(() => request.ReadFormAsync(http.RequestAborted)).ConfigureAwait(false);
    }

    /// <summary>Looks for room for a form that is to stay here. On a full disk nobody could change anything any more.</summary>
    public async Task CheckRoom(Ask ask)
    {
        if (!await HasRoom(ask, 0, 0).ConfigureAwait(false))
        {
            throw new Refusal(Unheard.Much);
        }

        db.SavingChanges += (_, _) => _grown += db.ChangeTracker.Entries().Sum(Growth);

        if (IsDiskFull())
        {
            throw new Refusal("The server's disk is nearly full");
        }
    }

    /// <summary>
    /// Counts by how much more the database keeps now. What somebody only claims to send takes no room from all others of their network, nor
    /// does what takes the place of something else.
    /// </summary>
    public Task Keep(Ask ask) => HasRoom(ask, ask.Length, Math.Max(0, _grown));

    /// <summary>Letters by which the texts of a record become longer when it is saved.</summary>
    private static long Growth(EntityEntry record) => record.State is not (EntityState.Added or EntityState.Modified) ? 0
        : record.Properties.Where(static p => p.Metadata.ClrType == typeof(string))
            .Sum(p => LengthOf(p.CurrentValue) - (record.State == EntityState.Added ? 0 : LengthOf(p.OriginalValue)));

    private static long LengthOf(object? text) => ((string?)text)?.Length ?? 0;

    private static async Task<T> Try<T>(Func<Task<T>> read)
    {
        try
        {
            return await read().ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or NotSupportedException)
        {
            throw new Refusal(Unreadable);
        }
    }

    /// <summary>Whether somebody plays there whose account wasn't made for what it does.</summary>
    private Task<bool> IsTrusted(string? device) => db.Devices.AnyAsync(d => d.KeyHash == device && db.Verified.Any(p => p.Id == d.PlayerId));

    private async Task<bool> HasRoom(Ask ask, long sent, long bytes)
    {
        var day = TimeSpan.FromDays(1);
        if (!pace.Allows($"bytes {ask.Device}", MostOfDevice, MostOfDevice, day, sent))
        {
            return false;
        }

        // A player's own share is that of the account, on however many devices.
        string own = await accounts.Find(ask.Device!).ConfigureAwait(false) is > 0 and var account ? $"{account}" : $"{ask.Device}";
        return await IsTrusted(ask.Device).ConfigureAwait(false)
            ? (pace.Allows($"bytes {ask.Address}", Most, Most, day, bytes) && IsInAll()) || pace.Allows($"own bytes {own}", Own, Own, day, bytes)
            : (pace.Allows($"new bytes {ask.Address}", FirstOfNew, MostOfNew, day, bytes) && IsInAll())
                || (pace.Allows($"share of {own}", ShareOfNew, ShareOfNew, day, bytes) && pace.Allows($"shares of {ask.Address}", FirstOfNew, MostOfNew, day, bytes))
                || (pace.Allows($"first bytes {own}", OwnOfNew, OwnOfNew, day, bytes) && pace.Allows($"first bytes of {ask.Address}", Most, Most, day, bytes))
                || (ask.Length < TextsOfNew && pace.Allows($"texts of {own}", TextsOfNew, TextsOfNew, day, bytes));

        bool IsInAll() => pace.Allows("bytes of all networks", MostOfAll, MostOfAll, day, bytes);
    }

    private bool IsDiskFull()
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(options.Data)).AvailableFreeSpace < Reserve;
        }
        catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
        {
            // Folders of other machines don't tell.
            return false;
        }
    }

    private async Task<string> CheckSender(HttpRequest request)
    {
        var first = QueryHelpers.ParseQuery(await Peek(request).ConfigureAwait(false));
        string? device = DeviceKey.Hash(first.GetValueOrDefault("user_phone_id"));
        if ((IsLarge(request) && actions.Find(first.GetValueOrDefault("func").ToString()) is not { IsLarge: true })
            || device is null || await accounts.Find(device).ConfigureAwait(false) == 0)
        {
            throw new Refusal("The request is too large");
        }

        // Those that wait take memory, too.
        if (!(IsLarge(request) ? pace.Allows($"large {device}", 12, 12, TimeSpan.FromMinutes(1)) : pace.Allows($"long {device}", 30, 60, TimeSpan.FromMinutes(1))))
        {
            throw new Refusal(Unheard.Much);
        }

        return device;
    }

    /// <summary>The beginning of the body, which stays to be read.</summary>
    private static async Task<string> Peek(HttpRequest request)
    {
        while (true)
        {
            var read = await request.BodyReader.ReadAsync(request.HttpContext.RequestAborted).ConfigureAwait(false);
            var start = read.Buffer.Slice(0, Math.Min(FirstFields, read.Buffer.Length));
            string text = Encoding.ASCII.GetString(start.ToArray());
            bool isEnough = read.IsCompleted || read.Buffer.Length >= FirstFields;
            request.BodyReader.AdvanceTo(read.Buffer.Start, isEnough ? read.Buffer.Start : read.Buffer.End);
            if (isEnough)
            {
                return text;
            }
        }
    }
}
