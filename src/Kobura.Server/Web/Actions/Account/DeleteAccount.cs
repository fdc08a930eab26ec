using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes the player's account and all that belongs to it. Reply: OK†message.</summary>
[Answers("deleteAccount", "deleteAccountForever")]
public sealed class DeleteAccount(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await accounts.Delete(ask.Player).ConfigureAwait(false);
        return Reply.Ok("Your account has been deleted");
    }
}
