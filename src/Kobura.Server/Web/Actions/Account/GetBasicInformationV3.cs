using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The player's profile at the start; a new device gets an account. Fields: "version"; "language", such as "de", for the name of a new player.
/// Reply: the profile as JSON.
/// </summary>
[Allow(Who.Device)]
public sealed class GetBasicInformationV3(AccountBook accounts, Profiles profiles) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var player = await accounts.FindOrCreate(ask);
        return Reply.Record(await profiles.Welcome(player, ask));
    }
}
