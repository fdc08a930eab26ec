using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>Sends the actions of the card game, which have one address in all editions. Each has one outcome.</summary>
internal static class TCG_Service
{
    /// <summary>Asks, and tells <paramref name="done"/> in a later frame unless the component has gone by then.</summary>
    public static Routine Post(Component owner, string func, Action<ApiReply> done, params ExtraParam[] extraParams) =>
        WebApi.Ask(owner, func, extraParams, done, AllStaticMemberVariable.CALL_URL_TCG());

    /// <summary>The record that the server answers with, or null if it can't be had.</summary>
    public static async Task<T?> Load<T>(string func, params ExtraParam[] extraParams)
        where T : class =>
        Records.TryFromJson<T>((await WebApi.Ask(func, extraParams, AllStaticMemberVariable.CALL_URL_TCG()).ConfigureAwait(false)).Text);
}
