using Kobura.Server.Accounts;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes the player's account and all that belongs to it. Reply: OK†message.</summary>
[Answers("deleteAccount", "deleteAccountForever")]
public sealed class DeleteAccount(AccountBook accounts, ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // So that whoever follows as president hears of it.
        await clans.Leave(ask.Player, ask.Player.Id).ConfigureAwait(false);
        await accounts.Delete(ask.Player).ConfigureAwait(false);
        return Reply.Ok("Your account has been deleted");
    }
}
