using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Ends a friendship, takes back or refuses a friend request, or unblocks a player. Field: "player", an account's number. Reply: OK.
/// </summary>
public sealed class DeleteFriend(Acquaintances acquaintances) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await acquaintances.Forget(ask.Player, ask.Account());
        return Reply.Ok();
    }
}
