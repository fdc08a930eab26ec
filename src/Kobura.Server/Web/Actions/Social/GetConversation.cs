using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What the player and another one wrote each other, the latest first; it counts as read from then on. Field: player, an account's
/// number. Reply: JSON list of <see cref="Protocol.Social.Letter"/>.
/// </summary>
public sealed class GetConversation(Letters letters) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await letters.Between(ask.Player.Id, ask.Account()).ConfigureAwait(false));
}
