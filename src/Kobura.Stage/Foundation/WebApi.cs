using System.Globalization;
using System.Reflection;
using Kobura.Engine;
using Kobura.Protocol;

namespace Kobura.Stage;

/// <summary>Sends actions to the game's server. Callers have to tell the player about failures.</summary>
public static class WebApi
{
    public static readonly string Version =
        typeof(WebApi).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "1.0";

    /// <summary>
    /// Sends an action with the common fields to one of the server's addresses, by default that of the running edition. The fields
    /// contain the player's key, so never send them to another server.
    /// </summary>
    public static async Task<ApiReply> Ask(string func, IEnumerable<ExtraParam>? extraParams = null, string? address = null, float timeoutSeconds = 20f)
    {
        address ??= AllStaticMemberVariable.CALL_URL();
        if (GameState.ServerAddress.Length == 0 || !address.StartsWith(GameState.ServerAddress + "/", StringComparison.Ordinal))
        {
            return new ApiReply("");
        }

        var fields = new List<KeyValuePair<string, string>>
        {
            new("func", func),
            new("user_phone_id", SystemInfoDeviceUniqueIdentifier.ForServer),
            new("os", AllStaticMemberVariable.getOSVersion()),
            new("version", Version),
        };
        if (AllStaticMemberVariable.basicUser is { accountNumber: > 0 and var account })
        {
            fields.Add(new(TryAgain.AccountField, account.ToString(CultureInfo.InvariantCulture)));
        }

        fields.AddRange((extraParams ?? []).Select(static p => new KeyValuePair<string, string>(p.key, p.value)));
        string request = RepeatedRequests.Digest(address, fields), number = RepeatedRequests.Take(request);
        fields.Add(new(TryAgain.RequestField, number));
        var sent = await GameState.Web.Post(address, fields, timeoutSeconds).ConfigureAwait(false);
        var reply = new ApiReply(sent.IsOk ? sent.Text : "");
        if (!reply.IsHandled)
        {
            RepeatedRequests.Keep(request, number);
        }

        return reply;
    }

    /// <summary>
    /// Sends an action for a component. <paramref name="done"/> is called in a later frame, unless the component is gone by then.
    /// </summary>
    public static Routine Ask(
        Component owner, string func, IEnumerable<ExtraParam>? extraParams, Action<ApiReply> done, string? address = null, float timeoutSeconds = 20f)
    {
        return owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            var asked = Ask(func, extraParams, address, timeoutSeconds);
            yield return Wait.For(asked);
            done(asked.Result);
        }
    }
}
