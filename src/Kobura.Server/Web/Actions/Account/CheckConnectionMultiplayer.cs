using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Finds the device's account or makes one. Reply: LOGGED_IN†user name, or CREATING_PROFILE†user name.</summary>
[Allow(Who.Device)]
public sealed class CheckConnectionMultiplayer(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool known = await accounts.Find(ask.DeviceHash!) != 0;
        var player = await accounts.FindOrCreate(ask);
        return Reply.Fields(known ? "LOGGED_IN" : "CREATING_PROFILE", player.Name);
    }
}
