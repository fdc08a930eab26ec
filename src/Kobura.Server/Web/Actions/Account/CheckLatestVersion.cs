using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Field: version. The whole reply is UPDATE_GAME when the version is too old for this server, else OK.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class CheckLatestVersion(Profiles profiles) : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(profiles.MustUpdate(ask.Text("version")) ? "UPDATE_GAME" : Reply.Ok());
}
