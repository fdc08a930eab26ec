using Kobura.Server.Accounts;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Ends a friendship, takes back or refuses a request, or hears a blocked player again, who is a friend as before. Field: player, an
/// account's number. Reply: OK.
/// </summary>
public sealed class DeleteFriend(Acquaintances acquaintances, AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long other = ask.Account();
        if (await acquaintances.HaveAdded(ask.Player, other).ConfigureAwait(false))
        {
            // The owner would have to ask all friends again.
            await accounts.CheckIsOwner(ask).ConfigureAwait(false);
        }

        await acquaintances.Forget(ask.Player, other).ConfigureAwait(false);
        return Reply.Ok();
    }
}
