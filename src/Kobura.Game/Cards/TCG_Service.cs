/*
 * Sends the card game's requests to its own address. Post belongs to a component and answers
 * through a callback, while Load is awaited and returns the reply parsed as a record.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Cards;

internal static class TCG_Service
{
    public static Routine Post(Component owner, string func, Action<ApiReply> done, params ExtraParam[] extraParams) =>
        WebApi.Ask(owner, func, extraParams, done, AllStaticMemberVariable.CALL_URL_TCG());

    /// <summary>Null if the request fails.</summary>
    public static async Task<T?> Load<T>(string func, params ExtraParam[] extraParams)
        where T : class =>
        Records.TryFromJson<T>((await WebApi.Ask(func, extraParams, AllStaticMemberVariable.CALL_URL_TCG()).ConfigureAwait(false)).Text);
}
