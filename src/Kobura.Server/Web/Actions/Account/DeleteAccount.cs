using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes the player's account. Reply: OK†message.</summary>
[Answers("deleteAccount", "deleteAccountForever")]
public sealed class DeleteAccount(KoburaDb db, AccountBook accounts, ClanBook clans, Letters letters) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // Lets one deletion run at a time. Otherwise two friends who delete their accounts at the same moment could cause a deadlock.
        await db.LockNames();

        // Sends a letter to the clan's next president. Deleting the account alone wouldn't.
        await clans.Leave(ask.Player, ask.Player.Id);
        await letters.SendToFriends(ask.Player, $"\"{ask.Player.Name}\" has deleted the account. Somebody else can be called like that from now on.");
        await accounts.Delete(ask.Player);
        return Reply.Ok("Your account has been deleted");
    }
}
