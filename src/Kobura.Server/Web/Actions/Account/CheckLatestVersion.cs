using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Checks the game's version. Field: "version". The whole reply is UPDATE_GAME for a version that is too old, else OK.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class CheckLatestVersion(Profiles profiles) : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(profiles.MustUpdate(ask.Text("version")) ? "UPDATE_GAME" : Reply.Ok());
}
