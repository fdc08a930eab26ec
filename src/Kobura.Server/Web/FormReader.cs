using System.Buffers;
using System.Text;
using Kobura.Server.Accounts;
using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;

namespace Kobura.Server.Web;

/// <summary>
/// Reads the form of a request. A large one is read only after its first fields have shown that it is for an action that needs it
/// and from somebody who plays here: the game sends "func" and "user_phone_id" before all else.
/// </summary>
public sealed class FormReader(WebActions actions, AccountBook accounts, Pace pace, ServerOptions options)
{
    internal const string Much = "That was much at once, please wait a moment";

    private const int Texts = 16 * 1024, Small = 256 * 1024, FirstFields = 512;

    /// <summary>
    /// Bytes that one address may send at once and then in a day, a few texts aside, and those of the disk that only such texts get. What
    /// accounts keep that nobody plays with any more stays there.
    /// </summary>
    private const int MostAtOnce = 1_000_000_000, MostInDay = 2_000_000_000, Reserve = 500_000_000;

    /// <summary>The most that stays here of a short form with a picture, which can grow when it is written anew.</summary>
    private const int MostOfShort = 4 * Texts;

    /// <summary>Whether it can be more than a few texts.</summary>
    public static bool IsLong(HttpRequest request) => LengthOf(request) > Texts;

    public async Task<IFormCollection> Read(HttpContext http)
    {
        var request = http.Request;
        try
        {
            if (request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) != true)
            {
                throw new InvalidDataException();
            }

            if (IsLong(request))
            {
                CheckRoom(http.Connection.RemoteIpAddress.Network(), LengthOf(request));
            }

            if (request.ContentLength > Small)
            {
                await CheckLarge(request).ConfigureAwait(false);
            }
            else
            {
                http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = Small;
            }

            return await request.ReadFormAsync(http.RequestAborted).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or NotSupportedException)
        {
            throw new Refusal("The request can't be read");
        }
    }

    /// <summary>Looks for room for a short form whose action keeps it.</summary>
    public void CheckShort(string address) => CheckRoom(address, MostOfShort);

    /// <summary>Who doesn't tell it may send no large one.</summary>
    private static long LengthOf(HttpRequest request) => request.ContentLength ?? Small;

    /// <summary>Much of it stays here. On a full disk nobody could change anything any more.</summary>
    private void CheckRoom(string address, long bytes)
    {
        if (!pace.Allows($"bytes {address}", MostAtOnce, MostInDay, TimeSpan.FromDays(1), bytes))
        {
            throw new Refusal(Much);
        }

        if (IsDiskFull())
        {
            throw new Refusal("The server's disk is nearly full");
        }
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

    private async Task CheckLarge(HttpRequest request)
    {
        var first = QueryHelpers.ParseQuery(await Peek(request).ConfigureAwait(false));
        string? device = DeviceKey.Hash(first.GetValueOrDefault("user_phone_id"));
        if (actions.Find(first.GetValueOrDefault("func").ToString()) is not { IsLarge: true }
            || device is null || await accounts.Find(device).ConfigureAwait(false) == 0)
        {
            throw new Refusal("The request is too large");
        }

        if (!pace.Allows($"large {device}", 12, 12, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(Much);
        }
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
