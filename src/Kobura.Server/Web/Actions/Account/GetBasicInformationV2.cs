using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>The profile of an account that exists. Field: "version". Reply: OK†the profile as JSON.</summary>
public sealed class GetBasicInformationV2(Profiles profiles) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(Reply.Record(await profiles.Welcome(ask.Player, ask)));
}
