using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>Sends the actions of the card game to the server, which has one address for all editions.</summary>
internal static class TCG_Service
{
    /// <summary>Sends an action and calls <paramref name="done"/> in a later frame, unless the component is gone by then.</summary>
    public static Routine Post(Component owner, string func, Action<ApiReply> done, params ExtraParam[] extraParams) =>
        WebApi.Ask(owner, func, extraParams, done, AllStaticMemberVariable.CALL_URL_TCG());

    /// <summary>Loads a record from the server; null if that fails.</summary>
    public static async Task<T?> Load<T>(string func, params ExtraParam[] extraParams)
        where T : class =>
        Records.TryFromJson<T>((await WebApi.Ask(func, extraParams, AllStaticMemberVariable.CALL_URL_TCG()).ConfigureAwait(false)).Text);
}
