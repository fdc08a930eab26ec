using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>From now on nobody reads on the player's page what they were called before. Reply: OK.</summary>
public sealed class ForgetOldNames(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await accounts.ForgetNames(ask.Player);
        return Reply.Ok();
    }
}
