namespace Kobura.Server.Web.Actions;

/// <summary>Shows that the server can be reached. Reply: OK.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class CheckInternet : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok());
}
