using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Logs the device out of its account. Reply: OK; refused while the account has no password to return with.</summary>
[Allow(Who.Device)]
public sealed class Logmeout(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        ask.CheckIsFor(await accounts.Find(ask.DeviceHash!));
        return await accounts.LogOut(ask.DeviceHash!)
            ? Reply.Ok()
            : Reply.Fail("Choose a password first, or you can't come back to this account");
    }
}
