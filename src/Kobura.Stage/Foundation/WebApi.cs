using System.Globalization;
using System.Reflection;
using Kobura.Engine;
using Kobura.Protocol;

namespace Kobura.Stage;

/// <summary>Sends actions to the game's server. Each has one outcome, told on the game's thread; the asker decides what the player reads of it.</summary>
public static class WebApi
{
    public static readonly string Version =
        typeof(WebApi).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "1.0";

    /// <summary>
    /// Sends an action with the common fields to one of the server's addresses, by default that of the running edition. They
    /// hold the player's key, so nothing is sent to any other server.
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
            fields.Add(new(TryAgain.Account, account.ToString(CultureInfo.InvariantCulture)));
        }

        fields.AddRange((extraParams ?? []).Select(static p => new KeyValuePair<string, string>(p.key, p.value)));
        string request = RepeatedRequests.Digest(address, fields), number = RepeatedRequests.Take(request);
        fields.Add(new(TryAgain.Request, number));
        var sent = await GameState.Web.Post(address, fields, timeoutSeconds).ConfigureAwait(false);
        var reply = new ApiReply(sent.IsOk ? sent.Text : "");
        if (!reply.IsHeard)
        {
            RepeatedRequests.Keep(request, number);
        }

        return reply;
    }

    /// <summary>
    /// The same as part of a component's life: <paramref name="done"/> is called in a later frame, unless the component
    /// has gone by then.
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
