using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A bearer token with which the player enters the rooms. Reply: OK†token†user name†seconds that it is valid.
/// </summary>
[Allow(Who.Device)]
public sealed class GetRoomsToken(AccountBook accounts, PlayerTokens tokens) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var player = await accounts.FindOrCreate(ask);
        ask.CheckIsFor(player.Id);
        return Reply.Ok(tokens.Issue(player, ask.DeviceHash!), player.Name, $"{PlayerTokens.Lifetime.TotalSeconds:0}");
    }
}
