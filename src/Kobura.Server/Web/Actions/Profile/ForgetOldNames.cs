using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes the player's earlier names. Reply: OK.</summary>
public sealed class ForgetOldNames(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await accounts.ForgetNames(ask.Player);
        return Reply.Ok();
    }
}
