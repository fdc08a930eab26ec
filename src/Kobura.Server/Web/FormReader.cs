using System.Buffers;
using System.Text;
using Kobura.Protocol;
using Kobura.Server.Accounts;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;

namespace Kobura.Server.Web;

/// <summary>Reads the form of a request. Only players may send a large one, and only for a <see cref="LargeAttribute"/> action.</summary>
public sealed class FormReader(WebActions actions, AccountBook accounts)
{
    private const string Unreadable = "The request can't be read";

    private const int MostUsualBytes = 256 * 1024, PeekedBytes = 512;

    public async Task<IFormCollection> Read(HttpContext http)
    {
        var request = http.Request;

        // Browsers mark the forms of web pages with an origin. Only games may send forms here.
        if (request.Headers.Origin.Count > 0
            || request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) != true)
        {
            throw new Refusal(Unreadable);
        }

        try
        {
            if (request.ContentLength > MostUsualBytes)
            {
                await CheckLargeForm(request);
            }
            else
            {
                http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = MostUsualBytes;
            }

            return await request.ReadFormAsync(http.RequestAborted);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or NotSupportedException)
        {
            throw new Refusal(Unreadable);
        }
    }

    /// <summary>Finds the sender at the form's beginning, as the game sends "func" and "user_phone_id" first.</summary>
    private async Task CheckLargeForm(HttpRequest request)
    {
        var first = QueryHelpers.ParseQuery(await Peek(request));
        if (actions.Find(first.GetValueOrDefault("func").ToString()) is not { IsLarge: true }
            || DeviceKey.Hash(first.GetValueOrDefault("user_phone_id")) is not { } device || await accounts.Find(device) == 0)
        {
            throw new Refusal("The request is too large");
        }
    }

    private static async Task<string> Peek(HttpRequest request)
    {
        while (true)
        {
            var read = await request.BodyReader.ReadAsync(request.HttpContext.RequestAborted);
            bool isEnough = read.IsCompleted || read.Buffer.Length >= PeekedBytes;
            string text = Encoding.ASCII.GetString(read.Buffer.Slice(0, Math.Min(PeekedBytes, read.Buffer.Length)));
            request.BodyReader.AdvanceTo(read.Buffer.Start, isEnough ? read.Buffer.Start : read.Buffer.End);
            if (isEnough)
            {
                return text;
            }
        }
    }
}
